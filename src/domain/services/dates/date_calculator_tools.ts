import { dateText, daysBetween } from '@/core/dates'
import { workdays } from './ages_and_weeks'

export interface DateIntervalResult {
  /** As given: the end may lie before the start. */
  readonly start: Date
  readonly end: Date
  readonly days: number
  readonly weeks: number
  /** After the whole weeks. */
  readonly remainingDays: number
  /** From the earlier date on; the later one doesn't count. */
  readonly workdays: number
}

/** How far apart two dates are, in either order. */
export function interval(start: Date, end: Date): DateIntervalResult {
  const days = Math.abs(daysBetween(start, end))
  return {
    start,
    end,
    days,
    weeks: Math.floor(days / 7),
    remainingDays: days % 7,
    workdays: workdays(start, end, false),
  }
}

export function copyText({ start, end, days, weeks, remainingDays, workdays }: DateIntervalResult): string {
  return [
    `开始日期：${chineseDate(start)}`,
    `结束日期：${chineseDate(end)}`,
    `相差自然日：${days} 天`,
    `周数：${weeks} 周 ${remainingDays} 天`,
    `含首尾日期：${days + 1} 天`,
    `工作日（未扣法定节假日）：${workdays} 天`,
  ].join('\n')
}

/** "2026 年 08 月 03 日" */
function chineseDate(date: Date): string {
  const [year, month, day] = dateText(date).split('-')
  return `${year} 年 ${month} 月 ${day} 日`
}
