import { addDays, dateText, daysBetween, isoWeek, localDate, startOfDay, weekday } from '@/core/dates'
import { FormatError } from '@/core/errors'
import { yearName } from './chinese_calendar_tools'
import { lunarText, solarToLunar } from './lunar_calendar'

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
  /** "丙午年（马）腊月廿三"; undefined beyond 2100. */
  readonly lunar: string | undefined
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
  const lunar = solarToLunar(date)
  return {
    date: startOfDay(date),
    weekday: weekdays[weekday(date) - 1] ?? '',
    dayOfYear: daysBetween(localDate(year), date) + 1,
    week: isoWeek(date).week,
    isLeapYear: daysBetween(localDate(year), localDate(year + 1)) === 366,
    lunar: lunar && `${yearName(lunar.year)}${lunarText(lunar)}`,
  }
}

export function copyText({ date, weekday, dayOfYear, week, isLeapYear, lunar }: CalendarDateInfo): string {
  const facts = `${dateText(date)} ${weekday} · 第 ${dayOfYear} 天 · ISO 第 ${week} 周 · ${isLeapYear ? '闰年' : '平年'}`
  return lunar ? `${facts} · 农历${lunar}` : facts
}
