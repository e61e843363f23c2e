import { dateTimeText } from '@/core/dates'
import { FormatError } from '@/core/errors'
import { narrow } from '@/core/number_text'
import { trim, withoutQuotes } from '@/core/text'
import { type DayTest, dateTest, weekdayTest } from './cron_days'

export interface CronSchedule {
  /** Undefined in a crontab, which knows none. */
  readonly seconds: ReadonlySet<number> | undefined
  readonly minutes: ReadonlySet<number>
  readonly hours: ReadonlySet<number>
  readonly daysOfMonth: ReadonlySet<number>
  readonly months: ReadonlySet<number>
  /** 0 for Sunday to 6. */
  readonly daysOfWeek: ReadonlySet<number>
  /** Whether the field begins with "*": of two others one is enough. */
  readonly dayOfMonthAny: boolean
  readonly dayOfWeekAny: boolean
  /** Days that differ from month to month, such as the last one. */
  readonly specialDays: readonly DayTest[]
  /** Undefined for all. */
  readonly years: ReadonlySet<number> | undefined
}

interface Field {
  readonly label: string
  readonly min: number
  readonly max: number
  /** Those of `min` and the numbers after it. */
  readonly names?: readonly string[]
  /** Takes an item that stands for no numbers. */
  readonly take?: (item: string) => boolean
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

const labels = ['秒', '分钟', '小时', '日期', '月份', '星期', '年份']
const lastFields = new RegExp(`^(?:[\\d*?,/+#LW-]|${weekdays.join('|')})+$`, 'i')

/** Also of a crontab's line with its command, or of code with its quotation marks. */
function fieldsOf(expression: string): string[] {
  const typed = trim(withoutQuotes(narrow(expression)))
  const [first = ''] = typed.split(/\s/)
  const texts = (shortcuts[first.toLowerCase()] ?? typed).split(/\s+/)
  const command = texts.findIndex((text, at) => at >= 5 && !lastFields.test(text))
  return command < 0 ? texts : texts.slice(0, command)
}

/** Schedulers of programs have a field for seconds first, and some have years last. */
const hasSeconds = (texts: readonly string[]) => texts.length === 6 || texts.length === 7
/** Those that want a "?" in one of the day fields count the weekdays from 1. */
const numberOfSunday = (texts: readonly string[]) => (texts.length === 7 || texts.includes('?') ? 1 : 0)

/** What each field of an expression means, in their order. */
export function fieldLabels(expression: string): string {
  const texts = fieldsOf(expression)
  if (!hasSeconds(texts)) return labels.slice(1, 6).join('\u3000')
  const numbering = /\d/.test(texts[5] ?? '') ? `（${numberOfSunday(texts)} 为周日）` : ''
  const shown = labels.map((label) => (label === '星期' ? label + numbering : label))
  return shown.slice(0, texts.length).join('\u3000')
}

export function parse(expression: string): CronSchedule {
  const texts = fieldsOf(expression)
  const isLong = hasSeconds(texts)
  if (texts.length !== 5 && !isLong) throw new FormatError('标准 Crontab 表达式必须包含 5 个字段')
  const [second, minute = '', hour = '', dayOfMonth = '', month = '', dayOfWeek = '', year] = isLong
    ? texts
    : [undefined, ...texts]
  const isAny = (text: string) => text.startsWith('*') || (isLong && text === '?')
  const all = (text: string) => (isLong && text === '?' ? '*' : text)
  const [dayOfMonthAny, dayOfWeekAny] = [isAny(dayOfMonth), isAny(dayOfWeek)]
  // Some schedulers run then on the days that fit both, others on those that fit one.
  if (isLong && !dayOfMonthAny && !dayOfWeekAny)
    throw new FormatError('带秒的表达式不能同时限定日期和星期，请把其中一个改为 ?')

  const specialDays: DayTest[] = []
  const take = (test: DayTest | undefined) => test !== undefined && specialDays.push(test) > 0
  const sunday = isLong ? numberOfSunday(texts) : 0
  const weekdayOf = (text: string) => (weekdays.includes(text) ? weekdays.indexOf(text) : Number(text) - sunday) % 7
  const daysOfWeek = parseField(all(dayOfWeek), {
    label: '星期',
    min: sunday,
    max: 7,
    names: weekdays,
    take: (item) => isLong && take(weekdayTest(item, weekdayOf)),
  })
  return {
    seconds: second === undefined ? second : parseField(second, { label: '秒', min: 0, max: 59 }),
    minutes: parseField(minute, { label: '分钟', min: 0, max: 59 }),
    hours: parseField(hour, { label: '小时', min: 0, max: 23 }),
    daysOfMonth: parseField(all(dayOfMonth), {
      label: '日期',
      min: 1,
      max: 31,
      take: (item) => isLong && take(dateTest(item)),
    }),
    months: parseField(month, { label: '月份', min: 1, max: 12, names: months }),
    daysOfWeek: new Set([...daysOfWeek].map((day) => (day - sunday) % 7)),
    dayOfMonthAny,
    dayOfWeekAny,
    specialDays,
    years: year === undefined || year === '*' ? undefined : parseField(year, { label: '年份', min: 1970, max: 2099 }),
  }
}

function parseField(text: string, { label, min, max, names = [], take }: Field): Set<number> {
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
    if (take?.(item)) continue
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

/** 29 February falls on a certain weekday only every 28 years, and 2100 has none. */
const searchedYears = 40
const wanted = 5

/** The next five runs after a moment; fewer where there are no more. */
export function nextOccurrences(schedule: CronSchedule, from: Date, base: TimeBase): Date[] {
  const found: Date[] = []
  const inOrder = (values: Iterable<number>) => [...values].sort((a, b) => a - b)
  const [hours, minutes, seconds] = [schedule.hours, schedule.minutes, schedule.seconds ?? [0]].map(inOrder)
  const first = base === 'utc' ? from.getTime() : Date.UTC(from.getFullYear(), from.getMonth(), from.getDate())
  for (let passed = 0; passed < searchedYears * 366; passed++) {
    // A calendar without clocks: there every day has 24 hours.
    const day = new Date(first + passed * 86_400_000)
    if (!matchesDay(schedule, day)) continue
    for (const hour of hours ?? []) {
      for (const minute of minutes ?? []) {
        for (const second of seconds ?? []) {
          const time = timeOn(day, [hour, minute, second], base)
          if (time && time > from) found.push(time)
          if (found.length === wanted) return found
        }
      }
    }
  }
  if (found.length > 0) return found
  throw new FormatError(`在未来 ${searchedYears} 年内没有找到执行时间`)
}

function matchesDay(schedule: CronSchedule, day: Date): boolean {
  const { dayOfMonthAny, dayOfWeekAny, specialDays, years } = schedule
  const isSpecial = specialDays.some((isMeant) => isMeant(day))
  const byMonth = isSpecial || schedule.daysOfMonth.has(day.getUTCDate())
  const byWeek = isSpecial || schedule.daysOfWeek.has(day.getUTCDay())
  return (
    (years?.has(day.getUTCFullYear()) ?? true) &&
    schedule.months.has(day.getUTCMonth() + 1) &&
    (dayOfMonthAny || dayOfWeekAny ? byMonth && byWeek : byMonth || byWeek)
  )
}

/** Undefined for a time that the clocks leave out when summer time begins. */
function timeOn(day: Date, clock: readonly [hour: number, minute: number, second: number], base: TimeBase) {
  const date = [day.getUTCFullYear(), day.getUTCMonth(), day.getUTCDate()] as const
  if (base === 'utc') return new Date(Date.UTC(...date, ...clock))
  const time = new Date(...date, ...clock)
  return time.getHours() === clock[0] ? time : undefined
}

/** "2026-12-30 08:00", with seconds where the schedule counts them. */
export function format(time: Date, base: TimeBase, { seconds }: Partial<CronSchedule> = {}): string {
  const text = base === 'utc' ? time.toISOString() : dateTimeText(time)
  return text.slice(0, seconds ? 19 : 16).replace('T', ' ')
}
