import { plainNumber } from '@/core/number_text'

const months = ['jan', 'feb', 'mar', 'apr', 'may', 'jun', 'jul', 'aug', 'sep', 'oct', 'nov', 'dec']
const monthName = `(?<name>${months.join('|')})[a-z]*\\.?`

const dates = [
  /(?<year>\d{4})\s*[年./—–-]\s*(?<month>\d{1,2})\s*[月./—–-]\s*(?<day>\d{1,2})(?!\d)\s*[日号]?/,
  /^(?<year>\d{4})(?<month>\d\d)(?<day>\d\d)(?=(?:\d{4}|\d{6})?(?!\d))/,
  // "3 Aug 2026", "03/Aug/2026:19:30:00" and "Aug 3rd, 2026 at 7:30 PM"
  new RegExp(`(?<day>\\d{1,2})[\\s/-]*${monthName}[\\s,/-]*(?<year>\\d{4}):?`, 'i'),
  new RegExp(`${monthName}\\s*(?<day>\\d{1,2})(?:st|nd|rd|th)?,?\\s+(?<year>\\d{4})(?:\\s+at\\b)?`, 'i'),
]
const time =
  /^[\s,T]*(?<part>凌晨|早上?|上午|中午|下午|傍晚|晚上?)?\s*(?<hour>\d{1,2})\s*[:时点]?\s*(?:(?<minute>\d\d?|半)\s*分?\s*(?::?(?<second>\d\d?)\s*秒?(?:[.,](?<fraction>\d+))?)?)?\s*(?<half>[ap]\.?m\b\.?)?/i
/** CST is what Chinese computers call their own. */
const zones: Readonly<Record<string, string>> = { UTC: 'Z', GMT: 'Z', Z: 'Z', CST: '+08:00' }
/** A name behind an offset says nothing new. */
const zone =
  /^\s*\(?(?<named>UTC|GMT|CST|Z)?\s*(?:(?<sign>[+-])(?<hours>\d{1,2}):?(?<minutes>\d\d)?\)?(?:\s*\(.*\)|\s*[A-Z]{3,4})?)?\)?$/i

const weekdays =
  /[(（]?(?:星期|礼拜|周)[一二三四五六日天][)）]?|\b(?:mon|tue|wed|thu|fri|sat|sun)(?:s|nes|rs|ur)?(?:day)?\b[.,]?/gi

/**
 * A date and time as mails, logs, tables and people write it, in the form "2026-08-03T19:30:00+08:00". Undefined when
 * anything in the text isn't understood, and for "8/3/2026", which is August here and March there.
 */
export function isoForm(text: string): string | undefined {
  const written = text
    .replace(/^\[|\]$/g, '')
    .replace(/^\D{2,12}:\s*(?=\S)/, '')
    .replace(/[〇零一二三四五六七八九十]+(?=[年月日号时点分秒])/g, (number) => plainNumber(number) ?? number)
    .replace(weekdays, ' ')
    .replace(/^(\d\d)(?=年\d)/, (year) => (Number(year) < 70 ? '20' : '19') + year)
    // "Aug  3 19:30:00 CST 2026"
    .replace(/(\d{1,2}:\d\d:\d\d.*)\s(\d{4})$/, '$2 $1')
    .trim()
  const date = dates.map((shape) => shape.exec(written)).find(Boolean)
  if (!date) return undefined
  const { year, name, month = months.indexOf(name?.toLowerCase() ?? '') + 1, day } = date.groups ?? {}
  const rest = written.replace(date[0], ' ')
  const clock = time.exec(rest)
  const offset = zone.exec(rest.slice(clock?.[0].length ?? 0))?.groups
  if (!offset) return undefined
  const shown = `${year}-${two(month)}-${two(day)}`
  if (!clock) return offset.named || offset.sign ? undefined : shown
  const { minute = '0', second, fraction = '' } = clock.groups ?? {}
  const { named = '', sign, hours, minutes } = offset
  const zoneText = sign ? `${sign}${two(hours)}:${two(minutes)}` : (zones[named.toUpperCase()] ?? '')
  const clockText = [hourOf(clock.groups ?? {}), minute === '半' ? 30 : minute, second].map(two).join(':')
  return `${shown}T${clockText}.${fraction.slice(0, 6).padEnd(3, '0')}${zoneText}`
}

/** Of 24, from "下午3", "12 AM" or "晚上12". */
function hourOf({ hour, part = '', half = '' }: Readonly<Record<string, string | undefined>>): number {
  const shown = Number(hour)
  const isLate = /^p/i.test(half) || /下午|晚/.test(part) || (part === '中午' && shown < 3)
  if (shown === 12 && (/^a/i.test(half) || part === '凌晨')) return 0
  // After midnight it is no longer the evening of that day: 24 is refused.
  if (part.startsWith('晚') && (shown === 12 || shown < 5)) return 24
  return isLate && shown < 12 ? shown + 12 : shown
}

const two = (digits: string | number = '') => String(digits).padStart(2, '0')
