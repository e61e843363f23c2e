import { addDays, dateText } from '@/core/dates'
import { FormatError } from '@/core/errors'
import { isPlainObject } from '@/core/plain_object'

/** What was completed so far; as it is stored, its members in this order. */
export interface PomodoroStats {
  readonly totalSessions: number
  readonly totalMinutes: number
  /** How many were completed on a day such as "2026-12-30". */
  readonly dailySessions: Readonly<Record<string, number>>
}

export const noStats: PomodoroStats = { totalSessions: 0, totalMinutes: 0, dailySessions: {} }

/** A little more than a year; the totals still count what is older. */
const mostDays = 370

/** Takes the value or its JSON text. Throws when a total is no number. */
export function fromJson(stored: unknown): PomodoroStats {
  const value: unknown = typeof stored === 'string' ? JSON.parse(stored) : stored
  if (!isPlainObject(value)) return noStats
  const days = isPlainObject(value.dailySessions) ? Object.entries(value.dailySessions) : []
  return {
    totalSessions: wholeNumber(value.totalSessions, 0),
    totalMinutes: wholeNumber(value.totalMinutes, 0),
    dailySessions: Object.fromEntries(
      days.flatMap(([day, count]) => (typeof count === 'number' ? [[day, Math.trunc(count)]] : [])),
    ),
  }
}

export function wholeNumber(stored: unknown, missing: number): number {
  const value = stored ?? missing
  if (typeof value !== 'number') throw new Error('not a number')
  return Math.trunc(value)
}

export function record(
  { totalSessions, totalMinutes, dailySessions }: PomodoroStats,
  time: Date,
  minutes: number,
): PomodoroStats {
  if (minutes < 1 || minutes > 240) throw new FormatError('专注时长必须在 1 到 240 分钟之间')
  const day = dateText(time)
  const days = Object.entries({ ...dailySessions, [day]: (dailySessions[day] ?? 0) + 1 })
  return {
    totalSessions: totalSessions + 1,
    totalMinutes: totalMinutes + minutes,
    dailySessions: Object.fromEntries(days.sort(([one], [other]) => (one < other ? -1 : 1)).slice(-mostDays)),
  }
}

export function sessionsOn({ dailySessions }: PomodoroStats, time: Date): number {
  return dailySessions[dateText(time)] ?? 0
}

/** The days in a row, up to this one, on which something was completed. */
export function streakOn(stats: PomodoroStats, time: Date): number {
  let days = 0
  while (sessionsOn(stats, addDays(time, -days)) > 0) days++
  return days
}
