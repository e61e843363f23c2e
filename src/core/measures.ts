import { Exact } from './exact'
import { narrow, plainNumber, withoutBlanks } from './number_text'
import { literalPattern } from './text'

/**
 * What a unit is called, its sign, how many of the kind's own unit it is (a decimal, or a fraction "a/b"), and what else
 * people write for it.
 */
export type Unit = readonly [name: string, sign: string, factor: string, others?: string]

/** What a number without a unit counts at the end: "1小时30" has minutes. Elsewhere its digits are decimals: "1米75". */
const smaller: Readonly<Record<string, string>> = {
  英尺: '英寸',
  磅: '盎司',
  年: '月',
  月: '天',
  周: '天',
  天: '小时',
  小时: '分钟',
  分钟: '秒',
  度: '角分',
  角分: '角秒',
}

export interface Measure {
  readonly value: Exact
  readonly unit: string
}

interface Part {
  readonly amount: Exact
  readonly unit: Unit
}

/** Longer texts are no measure. */
const longest = 60

/**
 * Reads "120斤", "1米75", "5尺8寸", "1.75m" or "三个半小时" in the first unit that is written there. A number alone counts
 * `chosen`, and so does a name that several units share: "37度". Undefined when anything in the text isn't understood.
 */
export function readMeasure(typed: string, units: readonly Unit[], chosen: string): Measure | undefined {
  // "1 1/2" has no further blanks to lose.
  const joined = narrow(typed).replace(/(\d)\s+(?=\d+\/\d)/, '$1又')
  const alone = Exact.parse(typed) ?? fractionOf(joined.trim())
  if (alone) return { value: alone, unit: chosen }
  if (joined.length > longest) return undefined

  const written = withoutBlanks(joined)
    // The sign of keyboards and Word for micro is no Greek letter.
    .replaceAll('µ', 'μ')
    .replace(/['’]/g, '′')
    .replace(/["“”]|′′/g, '″')
  const [minus = ''] = /^(?:[-−–负]|零下)/.exec(written) ?? []
  const parts = partsOf(written.slice(minus.length), units, chosen)
  const [first] = parts ?? []
  if (!parts || !first) return undefined
  const total = parts.reduce((sum, { amount, unit }) => sum.plus(amount.times(Exact.of(unit[2]))), Exact.zero)
  const value = total.by(Exact.of(first.unit[2]))
  return { value: minus ? value.negated() : value, unit: first.unit[0] }
}

function partsOf(text: string, units: readonly Unit[], chosen: string): Part[] | undefined {
  const named = units.flatMap((unit) => namesOf(unit).map((name) => ({ name, unit })))
  const names = named.map(({ name }) => name).sort((one, other) => other.length - one.length)
  const piece = new RegExp(`^(.+?)(${names.map(literalPattern).join('|')})(?![a-z])(半)?`, 'i')
  const unitCalled = (name: string) => {
    const exactly = named.filter((known) => known.name === name)
    const possible = exactly.length > 0 ? exactly : named.filter((known) => keyOf(known.name) === keyOf(name))
    return (possible.find(({ unit }) => unit[0] === chosen) ?? possible[0])?.unit
  }

  const parts: Part[] = []
  let rest = text
  for (let found = piece.exec(rest); found; found = piece.exec(rest)) {
    const [whole, number = '', name = '', half] = found
    const unit = unitCalled(name)
    const amount = amountOf(number)
    if (!unit || !amount) return undefined
    parts.push({ amount: half ? amount.plus(oneHalf) : amount, unit })
    rest = rest.slice(whole.length)
  }
  const last = parts.at(-1)
  if (!last || rest === '') return parts
  const end = endOf(rest, last.unit, units)
  return end && [...parts, end]
}

/** The number behind the last unit, which has none of its own. */
function endOf(text: string, after: Unit, units: readonly Unit[]): Part | undefined {
  const digits = plainNumber(text) ?? ''
  if (!/^\d+$/.test(digits)) return undefined
  // Names may say more: "月（30 天）".
  const shortName = ([name]: Unit) => name.replace(/（.*/, '')
  const below = smaller[shortName(after)]
  if (!below) return { amount: Exact.of(`0.${digits}`), unit: after }
  const unit = units.find((known) => shortName(known) === below)
  return unit && { amount: Exact.of(digits), unit }
}

/** The same, always in this unit. */
export function measureIn(unit: string, units: readonly Unit[], typed: string): Exact | undefined {
  const own = units.find((known) => namesOf(known).includes(unit))
  const read = own && readMeasure(typed, units, own[0])
  const factor = units.find(([name]) => name === read?.unit)?.[2]
  return own && factor ? read?.value.times(Exact.of(factor)).by(Exact.of(own[2])) : undefined
}

const oneHalf = Exact.of('1/2')

/** "3/4" or "1又1/2". "120/80" are two values of a blood pressure. */
function fractionOf(text: string): Exact | undefined {
  const [, whole = '0', over = '', under = '0'] = /^(?:(\d+)又)?(\d+)\/(\d+)$/.exec(text) ?? []
  return Number(over) < Number(under) ? Exact.of(whole).plus(Exact.of(`${over}/${under}`)) : undefined
}

/** "两个半", "半" and fractions too. */
function amountOf(text: string): Exact | undefined {
  const fraction = fractionOf(text)
  if (fraction) return fraction
  const [, number, half] = /^(.*?)个?(半)?$/.exec(text) ?? []
  const whole = number ? Exact.parse(number) : half && Exact.zero
  return whole ? whole.plus(half ? oneHalf : Exact.zero) : undefined
}

/** "千卡（大卡）" are two names. */
function namesOf([name, sign, , others = '']: Unit): string[] {
  return [name, ...name.split(/[（）]/), sign, ...others.split(' ')].filter(Boolean)
}

/** In whatever case, but for the M of "MW", which is a thousand million times the m of "mW". */
function keyOf(name: string): string {
  return /^m/i.test(name) ? name.charAt(0) + name.slice(1).toLowerCase() : name.toLowerCase()
}
