import { dateTimeText } from '@/core/dates'
import { FormatError } from '@/core/errors'
import { narrow } from '@/core/number_text'
import { trim } from '@/core/text'

export interface CronSchedule {
  readonly minutes: ReadonlySet<number>
  readonly hours: ReadonlySet<number>
  readonly daysOfMonth: ReadonlySet<number>
  readonly months: ReadonlySet<number>
  /** 0 for Sunday to 6. */
  readonly daysOfWeek: ReadonlySet<number>
  /** Whether the field was "*": of two restricted day fields one is enough. */
  readonly dayOfMonthAny: boolean
  readonly dayOfWeekAny: boolean
}

interface Field {
  readonly label: string
  readonly min: number
  readonly max: number
  /** Those of `min` and the numbers after it. */
  readonly names?: readonly string[]
}

const months = ['JAN', 'FEB', 'MAR', 'APR', 'MAY', 'JUN', 'JUL', 'AUG', 'SEP', 'OCT', 'NOV', 'DEC']
const weekdays = ['SUN', 'MON', 'TUE', 'WED', 'THU', 'FRI', 'SAT']

const shortcuts: Readonly<Record<string, string>> = {
  '@yearly': '0 0 1 1 *',
  '@annually': '0 0 1 1 *',
  '@monthly': '0 0 1 * *',
  '@weekly': '0 0 * * 0',
  '@daily': '0 0 * * *',
  '@midnight': '0 0 * * *',
  '@hourly': '0 * * * *',
}

export function parse(expression: string): CronSchedule {
  const typed = trim(narrow(expression))
  const texts = (shortcuts[typed.toLowerCase()] ?? typed).split(/\s+/)
  const [minute = '', hour = '', dayOfMonth = '', month = '', dayOfWeek = ''] = texts
  if (texts.length !== 5) throw new FormatError('标准 Crontab 表达式必须包含 5 个字段')
  return {
    minutes: parseField(minute, { label: '分钟', min: 0, max: 59 }),
    hours: parseField(hour, { label: '小时', min: 0, max: 23 }),
    daysOfMonth: parseField(dayOfMonth, { label: '日期', min: 1, max: 31 }),
    months: parseField(month, { label: '月份', min: 1, max: 12, names: months }),
    daysOfWeek: new Set(
      [...parseField(dayOfWeek, { label: '星期', min: 0, max: 7, names: weekdays })].map((day) => day % 7),
    ),
    dayOfMonthAny: dayOfMonth === '*',
    dayOfWeekAny: dayOfWeek === '*',
  }
}

function parseField(text: string, { label, min, max, names = [] }: Field): Set<number> {
  const refuse = (reason: string) => new FormatError(`${label}字段${reason}`)
  const numberOf = (piece: string) => {
    const named = names.indexOf(piece)
    if (named >= 0) return min + named
    if (!/^\+?\d+$/.test(piece)) throw refuse(`包含无效值：${piece}`)
    return Number(piece)
  }
  const rangeOf = (piece: string, hasStep: boolean) => {
    if (piece === '*') return [min, max]
    const ends = piece.split('-')
    if (ends.length > 2) throw refuse('的范围格式无效')
    const [start = min, end = hasStep ? max : start] = ends.map(numberOf)
    return [start, end]
  }

  const values = new Set<number>()
  for (const item of text.toUpperCase().split(',')) {
    if (item === '') throw refuse('包含空列表项')
    const [base = '', stepText, ...surplus] = item.split('/')
    if (surplus.length > 0) throw refuse('的步长格式无效')
    const step = stepText === undefined ? 1 : /^\+?\d+$/.test(stepText) ? Number(stepText) : 0
    if (step === 0) throw refuse('的步长必须大于 0')
    const [start = min, end = max] = rangeOf(base, stepText !== undefined)
    if (start < min || end > max || end < start) throw refuse(`应在 ${min} 到 ${max} 之间`)
    for (let value = start; value <= end; value += step) values.add(value)
  }
  return values
}

export type TimeBase = 'local' | 'utc'

const searchedDays = 8 * 366
const wanted = 5

/** The next five runs after a moment. */
export function nextOccurrences(schedule: CronSchedule, from: Date, base: TimeBase): Date[] {
  const found: Date[] = []
  const hours = [...schedule.hours].sort((a, b) => a - b)
  const minutes = [...schedule.minutes].sort((a, b) => a - b)
  const first = base === 'utc' ? from.getTime() : Date.UTC(from.getFullYear(), from.getMonth(), from.getDate())
  for (let passed = 0; passed < searchedDays; passed++) {
    // A calendar without clocks: there every day has 24 hours.
    const day = new Date(first + passed * 86_400_000)
    if (!matchesDay(schedule, day)) continue
    for (const hour of hours) {
      for (const minute of minutes) {
        const time = timeOn(day, hour, minute, base)
        if (time && time > from) found.push(time)
        if (found.length === wanted) return found
      }
    }
  }
  throw new FormatError('在未来 8 年内没有找到足够的执行时间')
}

function matchesDay(schedule: CronSchedule, day: Date): boolean {
  const { dayOfMonthAny, dayOfWeekAny } = schedule
  const byMonth = schedule.daysOfMonth.has(day.getUTCDate())
  const byWeek = schedule.daysOfWeek.has(day.getUTCDay())
  return (
    schedule.months.has(day.getUTCMonth() + 1) &&
    (dayOfMonthAny || dayOfWeekAny ? (dayOfMonthAny || byMonth) && (dayOfWeekAny || byWeek) : byMonth || byWeek)
  )
}

/** Undefined for a time that the clocks leave out when summer time begins. */
function timeOn(day: Date, hour: number, minute: number, base: TimeBase): Date | undefined {
  const date = [day.getUTCFullYear(), day.getUTCMonth(), day.getUTCDate()] as const
  if (base === 'utc') return new Date(Date.UTC(...date, hour, minute))
  const time = new Date(...date, hour, minute)
  return time.getHours() === hour ? time : undefined
}

/** "2026-12-30 08:00" */
export function format(time: Date, base: TimeBase): string {
  const text = base === 'utc' ? time.toISOString() : dateTimeText(time)
  return text.slice(0, 16).replace('T', ' ')
}
