import { addDays, dateText, daysBetween, isoWeek, localDate, startOfDay, weekday } from '@/core/dates'
import { FormatError } from '@/core/errors'

export interface CalendarDay {
  readonly date: Date
  /** False for the days of the months before and after that fill the first and last weeks. */
  readonly inMonth: boolean
}

export interface CalendarDateInfo {
  readonly date: Date
  /** "周一" to "周日". */
  readonly weekday: string
  readonly dayOfYear: number
  readonly week: number
  readonly isLeapYear: boolean
}

export const weekdays: readonly string[] = ['周一', '周二', '周三', '周四', '周五', '周六', '周日']

/** Six weeks from Monday to Sunday that hold the whole month. */
export function monthGrid(year: number, month: number): readonly CalendarDay[] {
  if (year < 1 || year > 9999 || month < 1 || month > 12) throw new FormatError('年月超出支持范围')
  const first = localDate(year, month)
  const start = 1 - weekday(first)
  return Array.from({ length: 42 }, (_, index) => {
    const date = addDays(first, start + index)
    return { date, inMonth: date.getMonth() === first.getMonth() }
  })
}

export function describe(date: Date): CalendarDateInfo {
  const year = date.getFullYear()
  return {
    date: startOfDay(date),
    weekday: weekdays[weekday(date) - 1] ?? '',
    dayOfYear: daysBetween(localDate(year), date) + 1,
    week: isoWeek(date).week,
    isLeapYear: daysBetween(localDate(year), localDate(year + 1)) === 366,
  }
}

export function copyText({ date, weekday, dayOfYear, week, isLeapYear }: CalendarDateInfo): string {
  return `${dateText(date)} ${weekday} · 第 ${dayOfYear} 天 · ISO 第 ${week} 周 · ${isLeapYear ? '闰年' : '平年'}`
}
