import { dateTimeText } from '@/core/dates'
import { FormatError } from '@/core/errors'
import { narrow } from '@/core/number_text'
import { trim } from '@/core/text'
import { type ClockZone, readClock } from './clock'
import { isoForm } from './written_dates'

export interface ParsedDateTime {
  readonly date: Date
  /** Those below a millisecond, which `Date` has not. */
  readonly microseconds: number
  /** Whose clock showed it. With an offset in the text it is UTC. */
  readonly zone: ClockZone
}

/** With a sample where the name alone doesn't tell. */
export const formatStyles = {
  standard: '标准：2026-08-03 19:30:00',
  slash: '斜杠：2026/08/03 19:30',
  chinese: '中文：2026年08月03日 星期一',
  dateOnly: '仅日期：2026-08-03',
  iso8601: 'ISO 8601',
  rfc3339: 'RFC 3339（UTC）',
}
export type DateTimeFormatStyle = keyof typeof formatStyles

const shape =
  /^(\d{4})-(\d{1,2})-(\d{1,2})(?:[ T](\d{1,2})(?::(\d{1,2}))?(?::(\d{1,2})(?:\.(\d{1,6}))?)?)?(Z|[+-]\d{2}:?\d{2})?$/i
/** Stricter, for no offset can be right beside a guessed time. */
const shapeWithOffset = /^\d{4}-\d\d-\d\d[ T]\d\d(:\d\d(:\d\d(\.\d+)?)?)?([Zz]|[+-]\d\d:?\d\d)$/

/** Reads a typed date-time. Without an offset it is what the clock of `inputZone` shows. */
export function parse(typed: string, inputZone: ClockZone): ParsedDateTime {
  const typedText = trim(narrow(typed))
  if (typedText === '') throw new FormatError('请输入日期时间')
  const text = shape.test(typedText) ? typedText : (isoForm(typedText) ?? '')
  const parts = shape.exec(text)
  if (!parts) throw new FormatError('无法识别日期格式，请使用年-月-日和可选时间')
  const [year = '', month = '', day = '', hour = '0', minute = '0', second = '0', fraction = '', offset] =
    parts.slice(1)
  const isPossible = isWithin(month, 1, 12) && isWithin(day, 1, 31) && isWithin(hour, 0, 23)
  if (!isPossible || !isWithin(minute, 0, 59) || !isWithin(second, 0, 59)) {
    throw new FormatError('日期或时间数值超出有效范围')
  }
  const minutesEast = minutesOf(offset)
  // No clocks differ more: "19:30-20:30" says from when until when.
  const isSomewhere = minutesEast >= -12 * 60 && minutesEast <= 14 * 60
  if (offset && !(shapeWithOffset.test(text) && isSomewhere)) throw new FormatError('时区偏移格式无效')

  const zone = offset ? 'utc' : inputZone
  const shown = `${year}-${two(month)}-${two(day)}T${two(hour)}:${two(minute)}:${two(second)}`
  const date = new Date(`${shown}.${fraction.slice(0, 3).padEnd(3, '0')}${zone === 'utc' ? 'Z' : ''}`)
  // Browsers make 1 March of 30 February, and the next hour of one that the clocks skip.
  const exists = !Number.isNaN(date.getTime()) && isoText(date, 0, zone).startsWith(shown)
  if (!exists) throw new FormatError('日期不存在，请检查月份和天数')
  return {
    date: new Date(date.getTime() - minutesEast * 60_000),
    microseconds: Number(fraction.slice(3).padEnd(3, '0')),
    zone,
  }
}

export function format(value: ParsedDateTime, style: DateTimeFormatStyle, outputZone: ClockZone = 'local'): string {
  const { year, month, day, time, weekday } = readClock(value.date, outputZone)
  const fullYear = String(year).padStart(4, '0')
  const clock = time.slice(0, 8)
  switch (style) {
    case 'standard':
      return `${fullYear}-${month}-${day} ${clock}`
    case 'slash':
      return `${fullYear}/${month}/${day} ${clock.slice(0, 5)}`
    case 'chinese':
      return `${fullYear}年${month}月${day}日 ${clock} ${weekday}`
    case 'dateOnly':
      return `${fullYear}-${month}-${day}`
    case 'iso8601':
      return isoText(value.date, value.microseconds, outputZone)
    case 'rfc3339':
      return isoText(value.date, value.microseconds, 'utc')
  }
}

/** The value in every style, a line each. The samples stay out: they are other dates. */
export function formatAll(value: ParsedDateTime, outputZone: ClockZone): string {
  const styles = Object.keys(formatStyles) as DateTimeFormatStyle[]
  return styles
    .map((style) => `${formatStyles[style].replace(/：.*/, '')}：${format(value, style, outputZone)}`)
    .join('\n')
}

/** "星期一" to "星期日"; on the clock that showed the value unless another one is named. */
export function weekdayName(value: ParsedDateTime, zone = value.zone): string {
  return readClock(value.date, zone).weekday
}

function isoText(date: Date, microseconds: number, zone: ClockZone): string {
  if (zone === 'local') return dateTimeText(date, microseconds)
  return date.toISOString().replace('Z', `${microseconds ? String(microseconds).padStart(3, '0') : ''}Z`)
}

function isWithin(digits: string, least: number, most: number): boolean {
  return Number(digits) >= least && Number(digits) <= most
}

function two(digits: string): string {
  return digits.padStart(2, '0')
}

/** East of Greenwich, of "+08:00", "-0330" or "Z". */
function minutesOf(offset = 'Z'): number {
  const [, sign, hours, minutes] = /([+-])(\d\d):?(\d\d)/.exec(offset) ?? []
  return (sign === '-' ? -1 : 1) * (Number(hours ?? 0) * 60 + Number(minutes ?? 0))
}
