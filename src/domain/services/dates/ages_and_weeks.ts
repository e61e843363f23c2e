import { addDays, addMonths, daysBetween, isoWeek, startOfDay, weekday } from '@/core/dates'
import { FormatError } from '@/core/errors'

export interface AgeResult {
  readonly years: number
  readonly months: number
  readonly days: number
  readonly totalDays: number
  /** Always after the day asked for, also when that is a birthday. */
  readonly nextBirthday: Date
}

export interface WeekInfo {
  /** To which the week belongs. */
  readonly year: number
  readonly week: number
  /** 1 for Monday. */
  readonly weekday: number
  readonly start: Date
  readonly end: Date
}

export type DateRangeStep = 'day' | 'week' | 'month'

const longestList = 10_000

/**
 * The age on a day. Each month is counted from the day of birth: who was born on the 31st turns a month older on the last
 * day of shorter ones, and whoever came on 29 February has their birthday on the 28th in common years.
 */
export function age(birth: Date, day: Date): AgeResult {
  const totalDays = daysBetween(birth, day)
  if (totalDays < 0) throw new FormatError('计算日期不能早于出生日期')
  const after = (months: number) => addMonths(startOfDay(birth), months)
  const begun = 12 * (day.getFullYear() - birth.getFullYear()) + day.getMonth() - birth.getMonth()
  const over = daysBetween(after(begun), day) < 0 ? begun - 1 : begun
  const years = Math.floor(over / 12)
  return {
    years,
    months: over % 12,
    days: daysBetween(after(over), day),
    totalDays,
    nextBirthday: after(12 * (years + 1)),
  }
}

/** Days from Monday to Friday between two dates in either order. The earlier one always counts. */
export function workdays(first: Date, second: Date, includesLater: boolean): number {
  const distance = daysBetween(first, second)
  const firstWeekday = weekday(distance < 0 ? second : first)
  const days = Math.abs(distance) + (includesLater ? 1 : 0)
  let count = Math.floor(days / 7) * 5
  for (let day = 0; day < days % 7; day++) if ((firstWeekday + day - 1) % 7 < 5) count++
  return count
}

/** A step of a month keeps the day of the first date, or takes the last one of a shorter month. */
export function dateRange(start: Date, end: Date, step: DateRangeStep): Date[] {
  if (daysBetween(start, end) < 0) throw new FormatError('结束日期不能早于开始日期')
  const first = startOfDay(start)
  const dateAt = (place: number) =>
    step === 'month' ? addMonths(first, place) : addDays(first, place * (step === 'week' ? 7 : 1))
  const dates: Date[] = []
  for (let date = first; daysBetween(date, end) >= 0; date = dateAt(dates.length)) {
    if (dates.length === longestList) throw new FormatError('日期列表不能超过 10000 项')
    dates.push(date)
  }
  return dates
}

export function weekInfo(date: Date): WeekInfo {
  const start = addDays(startOfDay(date), 1 - weekday(date))
  return { ...isoWeek(date), weekday: weekday(date), start, end: addDays(start, 6) }
}
