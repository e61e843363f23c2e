/** "2024-05-01": the date that the clock on the wall shows. */
export function dateText(date: Date): string {
  return `${pad(date.getFullYear(), 4)}-${pad(date.getMonth() + 1)}-${pad(date.getDate())}`
}

/** "2026-12-30" in China, wherever the phone or the server is. Now's day, if no time is given. */
export function dayInChina(time = Date.now()): string {
  return new Date(time + 8 * 3_600_000).toISOString().slice(0, 10)
}

/**
 * "2024-05-01T08:30:00.000": local time without an offset, as stored records hold it. Microseconds, which `Date` has
 * not, are written when there are any.
 */
export function dateTimeText(date: Date, microseconds = 0): string {
  const time = [date.getHours(), date.getMinutes(), date.getSeconds()].map((part) => pad(part)).join(':')
  return `${dateText(date)}T${time}.${pad(date.getMilliseconds(), 3)}${microseconds ? pad(microseconds, 3) : ''}`
}

const isoDateTime = /^(\d{4}-\d\d-\d\d)(?:[T ](\d\d:\d\d(?::\d\d(?:\.\d+)?)?)(?:(Z)|([+-]\d\d):?(\d\d))?)?$/i

/**
 * Reads an ISO 8601 date or date-time. Without an offset it is local time, and so is a date alone, which `new Date` takes
 * for UTC. Undefined for other texts and for days that don't exist.
 */
export function parseDateTime(text: string): Date | undefined {
  const [found, date = '', time = '00:00', utc = '', hours, minutes] = isoDateTime.exec(text.trim()) ?? []
  if (found === undefined) return undefined
  const value = new Date(`${date}T${time}${hours ? `${hours}:${minutes}` : utc.toUpperCase()}`)
  const dayExists = new Date(`${date}T00:00Z`).getUTCDate() === Number(date.slice(8))
  return dayExists && !Number.isNaN(value.getTime()) ? value : undefined
}

/** Midnight of that day. `new Date(99, 0, 1)` is in 1999; here a year is the year that it says. */
export function localDate(year: number, month = 1, day = 1): Date {
  const date = new Date(2000, 0)
  date.setFullYear(year, month - 1, day)
  return date
}

export function startOfDay(date: Date): Date {
  const start = new Date(date)
  start.setHours(0, 0, 0, 0)
  return start
}

/** The same time of day on another day of the calendar, also when the clocks change in between. */
export function addDays(date: Date, days: number): Date {
  const moved = new Date(date)
  moved.setDate(moved.getDate() + days)
  return moved
}

/** Keeps the day of the month, or takes the last one of a shorter month. */
export function addMonths(date: Date, months: number): Date {
  const moved = new Date(date)
  moved.setMonth(moved.getMonth() + months)
  if (moved.getDate() !== date.getDate()) moved.setDate(0)
  return moved
}

/** Calendar days from the first date to the second, whatever their times of day; negative when it lies before. */
export function daysBetween(from: Date, to: Date): number {
  const dayNumber = (date: Date) =>
    new Date(0).setUTCFullYear(date.getFullYear(), date.getMonth(), date.getDate()) / 86_400_000
  return dayNumber(to) - dayNumber(from)
}

/** 1 for Monday to 7 for Sunday. */
export function weekday(date: Date): number {
  return date.getDay() || 7
}

/** The week by ISO 8601. It belongs to the year of its Thursday, so the days around New Year may lie in another year's week. */
export function isoWeek(date: Date): { year: number; week: number } {
  const thursday = addDays(date, 4 - weekday(date))
  const year = thursday.getFullYear()
  return { year, week: Math.floor(daysBetween(localDate(year), thursday) / 7) + 1 }
}

let newestTimeId = 0

/** An id for a stored record: the current time in microseconds since 1970, never twice the same in one run. */
export function newTimeId(): number {
  newestTimeId = Math.max(newestTimeId + 1, Date.now() * 1000)
  return newestTimeId
}

function pad(value: number, digits = 2): string {
  return String(value).padStart(digits, '0')
}
