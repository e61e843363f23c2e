import { daysBetween } from '@/core/dates'
import { countWorkdays } from './workdays'

export interface DateIntervalResult {
  readonly days: number
  readonly weeks: number
  /** After the whole weeks. */
  readonly remainingDays: number
  /** From the earlier date on; the later one doesn't count. */
  readonly workdays: number
}

/** How far apart two dates are, in either order. */
export function interval(first: Date, second: Date): DateIntervalResult {
  const [from, to] = daysBetween(first, second) < 0 ? [second, first] : [first, second]
  const days = daysBetween(from, to)
  return { days, weeks: Math.floor(days / 7), remainingDays: days % 7, workdays: countWorkdays(from, to) }
}
