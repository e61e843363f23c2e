import { FormatError } from '@/core/errors'
import { Exact, fixed, money, plain } from '@/core/exact'
import { measureIn, type Unit } from '@/core/measures'
import { narrow } from '@/core/number_text'
import { trim } from '@/core/text'
import { rootOf } from './expression'
import type { Outcome } from './outcome'

const hundred = Exact.of(100)

export type PercentageQuestion = 'of' | 'share' | 'change' | 'grown'

export function percentage({ question, a, b }: { question: PercentageQuestion; a: Exact; b: Exact }): Outcome {
  if (question === 'share' && b.isZero) throw new FormatError('B 不能为 0')
  if (question === 'change' && a.isZero) throw new FormatError('A 不能为 0')
  const value = {
    of: () => a.times(b).by(hundred),
    share: () => a.times(hundred).by(b),
    change: () => b.minus(a).times(hundred).by(a.absolute()),
    grown: () => a.times(hundred.plus(b)).by(hundred),
  }[question]()
  const unit = question === 'share' || question === 'change' ? '%' : ''
  return { headline: `${plain(value)}${unit}` }
}

export function average(numbers: readonly Exact[]): Outcome {
  const count = Exact.of(numbers.length)
  const sum = numbers.reduce((total, value) => total.plus(value), Exact.zero)
  const mean = sum.by(count)
  const sorted = numbers.toSorted((one, other) => one.compare(other))
  const [least = mean] = sorted
  const most = sorted.at(-1) ?? mean
  const upper = sorted[numbers.length >> 1] ?? mean
  const median = numbers.length % 2 ? upper : upper.plus(sorted[(numbers.length >> 1) - 1] ?? upper).by(Exact.of(2))
  const squares = numbers.reduce((total, value) => total.plus(value.minus(mean).power(2)), Exact.zero)
  const deviation = (divisor: Exact) => plain(rootOf(squares.by(divisor)))
  return {
    headline: `平均数 ${plain(mean)}`,
    rows: [
      ['个数', String(numbers.length)],
      ['总和', plain(sum)],
      ['中位数', plain(median)],
      ['众数', modes(sorted)],
      ['最小值', plain(least)],
      ['最大值', plain(most)],
      ['标准差（总体）', deviation(count)],
      ...(numbers.length > 1 ? [['标准差（样本）', deviation(count.minus(Exact.one))] as const] : []),
    ],
  }
}

function modes(sorted: readonly Exact[]): string {
  const runs: { value: Exact; count: number }[] = []
  for (const value of sorted) {
    const run = runs.at(-1)
    if (run?.value.equals(value)) run.count++
    else runs.push({ value, count: 1 })
  }
  const most = runs.reduce((highest, { count }) => Math.max(highest, count), 0)
  if (most === 1) return '无'
  const winners = runs.filter(({ count }) => count === most).map(({ value }) => plain(value))
  return `${winners.join('、')}（${most} 次）`
}

const clockTime = /^(?:(\d{1,6}):)?(\d{1,6}):(\d{1,2}(?:\.\d+)?)$/
const times: readonly Unit[] = [
  ['小时', 'h', '3600', '时 钟头 hr hrs hour hours'],
  ['分钟', 'min', '60', '分 m ′ mins minute minutes'],
  ['秒', 's', '1', '秒钟 ″ sec secs second seconds'],
]

/** The watches of runners show "5.30", as do those who have no colon at hand. */
const dotted = /^\s*(\d{1,3})\.([0-5]\d)\s*$/

/**
 * As clocks show and people write it, or minutes alone; in seconds. Two parts are minutes and seconds, or hours and minutes
 * where that would be less than `fastest`.
 */
export function readDuration(text: string, fastest = Exact.zero): Exact {
  const written = narrow(text)
    .replace(/\s*\/\s*(?:km|公里|千米)\s*$/i, '')
    .replace(dotted, '$1:$2')
  const [clock, hours, minutes = '', seconds = ''] = clockTime.exec(trim(written)) ?? []
  const isPossible = Number(seconds) < 60 && (!hours || Number(minutes) < 60)
  const spelled = clock ? `${hours ?? 0}小时${minutes}分${seconds}秒` : written
  const duration = isPossible ? measureIn('分钟', times, spelled)?.times(Exact.of(60)) : undefined
  if (!duration) throw new FormatError('时间格式应为 时:分:秒，例如 0:25:00')
  if (!duration.isAbove(Exact.zero)) throw new FormatError('时间必须大于 0')
  return clock && !hours && duration.isBelow(fastest) ? duration.times(Exact.of(60)) : duration
}

export function pace({ distance, time }: { distance: Exact; time: Exact }): Outcome {
  const seconds = Number(time.by(distance).round())
  const speed = distance.times(Exact.of(3600)).by(time)
  return {
    headline: `配速 ${Math.floor(seconds / 60)}′${String(seconds % 60).padStart(2, '0')}″`,
    rows: [['速度', `${fixed(speed, 2)} km/h`]],
  }
}

export function runningTime({ distance, pace }: { distance: Exact; pace: Exact }): Outcome {
  const seconds = Number(distance.times(pace).round())
  const pad = (value: number) => String(value).padStart(2, '0')
  return {
    headline: `用时 ${Math.floor(seconds / 3600)}:${pad(Math.floor(seconds / 60) % 60)}:${pad(seconds % 60)}`,
    rows: [['速度', `${fixed(Exact.of(3600).by(pace), 2)} km/h`]],
  }
}

export function fuelConsumption({
  distance,
  litres,
  price,
}: {
  distance: Exact
  litres: Exact
  price?: Exact
}): Outcome {
  const cost = price && litres.times(price)
  return {
    headline: `百公里 ${fixed(litres.times(hundred).by(distance), 2)} L`,
    rows: cost && [
      ['油费', `${money(cost)} 元`],
      ['每公里', `${money(cost.by(distance))} 元`],
    ],
    notes: ['加满后清零里程，下次再加满时填写最准'],
  }
}

export function pixelDensity({ width, height, inches }: { width: number; height: number; inches: Exact }): Outcome {
  const diagonal = Math.hypot(width, height)
  const density = diagonal / inches.toNumber()
  const centimetres = (pixels: number) => ((pixels / density) * 2.54).toFixed(2)
  return {
    headline: `${density.toFixed(1)} PPI`,
    rows: [
      ['点距', `${(25.4 / density).toFixed(4)} mm`],
      ['总像素', String(width * height)],
      ['屏幕尺寸', `${centimetres(width)} × ${centimetres(height)} cm`],
    ],
  }
}

interface Sides {
  readonly width: Exact
  readonly height: Exact
  /** One of the two gives the other. */
  readonly newWidth?: Exact
  readonly newHeight?: Exact
}

export function aspectRatio({ width, height, newWidth, newHeight }: Sides): Outcome {
  if (newWidth && newHeight) throw new FormatError('新宽和新高只填一个')
  const ratio = width.by(height)
  const other = newWidth?.by(ratio) ?? newHeight?.times(ratio)
  const size = (side: string) =>
    newWidth ? `${plain(newWidth)} × ${side}` : `${side} × ${plain(newHeight ?? Exact.one)}`
  return {
    headline: `${ratio.over}:${ratio.under}`,
    rows: [
      ['宽 ÷ 高', fixed(ratio, 4)],
      ...(other ? [['新尺寸', size(plain(other))] as const] : []),
      ...(other && !other.isWhole ? [['取整', size(String(other.round()))] as const] : []),
    ],
  }
}
