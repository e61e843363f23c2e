import { isPlainObject } from '@/core/plain_object'
import { fromJson, noStats, type PomodoroStats, wholeNumber } from './pomodoro_stats'

/** As they are stored, their members in this order. */
export interface PomodoroSettings {
  readonly minutes: number
  /** A place among the themes. */
  readonly theme: number
  readonly stats: PomodoroStats
}

export const lengths = [15, 20, 25, 30, 45, 60]
export const themeCount = 5

export const firstSettings: PomodoroSettings = { minutes: 25, theme: 0, stats: noStats }

/** Throws when they are not of this form. What is out of range is brought back into it. */
export function decode(text: string): PomodoroSettings {
  const stored: unknown = JSON.parse(text)
  if (!isPlainObject(stored)) throw new Error('not settings')
  const minutes = wholeNumber(stored.minutes, firstSettings.minutes)
  return {
    minutes: lengths.includes(minutes) ? minutes : firstSettings.minutes,
    theme: Math.min(Math.max(wholeNumber(stored.theme, 0), 0), themeCount - 1),
    stats: fromJson(stored.stats),
  }
}
