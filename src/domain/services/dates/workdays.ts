import { daysBetween, weekday } from '@/core/dates'

/** Days from Monday to Friday, from the first date up to the last, which doesn't count itself. */
export function countWorkdays(from: Date, to: Date): number {
  const days = daysBetween(from, to)
  const fullWeeks = Math.floor(days / 7)
  let count = fullWeeks * 5
  for (let day = fullWeeks * 7; day < days; day++) if ((weekday(from) - 1 + day) % 7 < 5) count++
  return count
}
