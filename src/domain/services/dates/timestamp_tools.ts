import { FormatError } from '@/core/errors'
import { readInteger } from '@/core/number_text'
import { type ClockZone, readClock } from './clock'

export type TimestampUnit = 'seconds' | 'milliseconds'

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
/** Smaller numbers are seconds when the unit is left to the tool. */
const leastMilliseconds = 100_000_000_000n

export function parse(text: string, unit: TimestampUnit | 'auto'): TimestampResult {
  const value = readInteger(text, '请输入整数时间戳')
  const isSeconds = unit === 'auto' ? -leastMilliseconds < value && value < leastMilliseconds : unit === 'seconds'
  const milliseconds = isSeconds ? value * 1000n : value
  if (milliseconds < -farthest || milliseconds > farthest) throw new FormatError('时间戳超出支持范围')
  return { ...fromDateTime(new Date(Number(milliseconds))), unit: isSeconds ? 'seconds' : 'milliseconds' }
}

export function fromDateTime(dateTime: Date): TimestampResult {
  const unixMilliseconds = dateTime.getTime()
  return { dateTime, unixSeconds: Math.trunc(unixMilliseconds / 1000) || 0, unixMilliseconds, unit: 'milliseconds' }
}

/** The number that gives this result when it is read in `unit`; milliseconds where they aren't taken for seconds. */
export function numberIn(unit: TimestampUnit | 'auto', { unixSeconds, unixMilliseconds }: TimestampResult): string {
  const milliseconds = String(unixMilliseconds)
  return parse(milliseconds, unit).unit === 'seconds' ? String(unixSeconds) : milliseconds
}

/** "2023-11-14 22:13:20.000" */
export function format(dateTime: Date, zone: ClockZone): string {
  const { year, month, day, time } = readClock(dateTime, zone)
  return `${year}-${month}-${day} ${time}`
}
