import { FormatError } from '@/core/errors'
import { shuffled } from '@/core/random'
import type { Outcome } from './outcome'

const repeats = '同一名单和种子会得到同样的结果'

export function group({
  names,
  by,
  amount,
  seed,
}: {
  names: readonly string[]
  by: 'groups' | 'size'
  amount: number
  seed: number
}): Outcome {
  if (names.length < 2) throw new FormatError('名单至少要有 2 个人')
  const groups = by === 'groups' ? amount : Math.ceil(names.length / amount)
  if (groups > names.length) throw new FormatError('组数不能多于人数')
  const mixed = shuffled(names, BigInt(seed))
  // The first ones take one more until nobody is left over.
  const [size, larger] = [Math.floor(names.length / groups), names.length % groups]
  let from = 0
  const rows = Array.from({ length: groups }, (_, at) => {
    const members = mixed.slice(from, from + size + (at < larger ? 1 : 0))
    from += members.length
    return [`第 ${at + 1} 组（${members.length} 人）`, members.join('、')] as const
  })
  return {
    headline: `${names.length} 人分成 ${groups} 组`,
    rows: [...rows, ['随机种子', String(seed)]],
    notes: [repeats],
  }
}

export function draw({ names, winners, seed }: { names: readonly string[]; winners: number; seed: number }): Outcome {
  if (names.length < 2) throw new FormatError('名单至少要有 2 个人')
  if (winners > names.length) throw new FormatError('抽取人数不能多于名单人数')
  const drawn = shuffled(names, BigInt(seed)).slice(0, winners)
  return {
    headline: drawn.length === 1 ? (drawn[0] ?? '') : `抽中 ${drawn.length} 人`,
    rows: [...drawn.map((name, at) => [`第 ${at + 1} 位`, name] as const), ['随机种子', String(seed)]],
    notes: [repeats],
  }
}

/** A turn of the wheel. */
export interface Turn {
  /** Of the option on which it stops. */
  readonly place: number
  readonly outcome: Outcome
}

export function spin({ options, seed }: { options: readonly string[]; seed: number }): Turn {
  if (options.length < 2 || options.length > 24) throw new FormatError('转盘需要 2 到 24 个选项')
  const [place = 0] = shuffled([...options.keys()], BigInt(seed))
  return { place, outcome: { headline: options[place] ?? '', rows: [['随机种子', String(seed)]], notes: [repeats] } }
}

export function newSeed(): number {
  return Math.floor(Math.random() * 2 ** 32)
}
