import { FormatError } from '@/core/errors'
import { readInteger } from '@/core/number_text'
import { type ClockZone, readClock } from './clock'

export type TimestampUnit = 'seconds' | 'milliseconds' | 'microseconds' | 'nanoseconds'
/** Finer ones are only recognised: databases and programs write them. */
export type ChosenUnit = 'auto' | 'seconds' | 'milliseconds'

export interface TimestampResult {
  readonly dateTime: Date
  /** Towards zero. */
  readonly unixSeconds: number
  readonly unixMilliseconds: number
  /** In which the number was read. */
  readonly unit: TimestampUnit
}

/** Milliseconds on either side of 1970, as far as `Date` goes. */
const farthest = 8_640_000_000_000_000n
const nanosecondsIn = { seconds: 1_000_000_000n, milliseconds: 1_000_000n, microseconds: 1000n, nanoseconds: 1n }

/** By the size of the number: each unit reaches from the seventies into the fifth millennium. */
function likelyUnit(value: bigint): TimestampUnit {
  const size = value < 0n ? -value : value
  if (size < 100_000_000_000n) return 'seconds'
  if (size < 100_000_000_000_000n) return 'milliseconds'
  return size < 100_000_000_000_000_000n ? 'microseconds' : 'nanoseconds'
}

/** What programs write for seconds with a fraction: "1700000000.123456". */
const fractional = /^(\s*[+-]?\d{9,11})\.(\d{1,9})\s*$/

export function parse(text: string, chosen: ChosenUnit): TimestampResult {
  const [, whole, fraction] = (chosen !== 'milliseconds' && fractional.exec(text)) || []
  if (whole && fraction)
    return { ...parse(whole + fraction.padEnd(3, '0').slice(0, 3), 'milliseconds'), unit: 'seconds' }
  const value = readInteger(text, '请输入整数时间戳')
  const unit = chosen === 'auto' ? likelyUnit(value) : chosen
  const milliseconds = (value * nanosecondsIn[unit]) / nanosecondsIn.milliseconds
  if (milliseconds < -farthest || milliseconds > farthest) throw new FormatError('时间戳超出支持范围')
  return { ...fromDateTime(new Date(Number(milliseconds))), unit }
}

export function fromDateTime(dateTime: Date): TimestampResult {
  const unixMilliseconds = dateTime.getTime()
  return { dateTime, unixSeconds: Math.trunc(unixMilliseconds / 1000) || 0, unixMilliseconds, unit: 'milliseconds' }
}

/** The number that gives this result when it is read in `unit`; milliseconds where they aren't taken for seconds. */
export function numberIn(unit: ChosenUnit, { unixSeconds, unixMilliseconds }: TimestampResult): string {
  const milliseconds = String(unixMilliseconds)
  return parse(milliseconds, unit).unit === 'seconds' ? String(unixSeconds) : milliseconds
}

/** "2023-11-14 22:13:20.000" */
export function format(dateTime: Date, zone: ClockZone): string {
  const { year, month, day, time } = readClock(dateTime, zone)
  return `${year}-${month}-${day} ${time}`
}
