import { addDays, dateText, dateTimeText, localDate } from '@/core/dates'
import { date } from '@/presentation/models/fields'
import type { Field, Form } from '@/presentation/models/form'

/** What the pickers of these tools offer, for dates and for dates with a time. */
export const days = { min: '1900-01-01', max: '2200-01-01' }
export const times = { min: `${days.min}T00:00`, max: `${days.max}T23:59` }

/** A date that begins with today, or with a day so many days later. */
export function day(label: string, daysFromToday = 0): Field<string, Date> {
  return date(label, { ...days, start: () => dateText(addDays(new Date(), daysFromToday)) })
}

/** Two dates, thirty days apart. */
export const interval = (startLabel: string) => ({ start: day(startLabel), end: day('结束日期', 30) })

export function swapDates({ shown, set }: Form<ReturnType<typeof interval>>): void {
  set('start', shown.end)
  set('end', shown.start)
}

/** How a time picker shows a moment, or the nearest one that it offers. */
export function pickerTime(moment: Date): string {
  if (moment < localDate(1900)) return times.min
  return moment < localDate(2200, 1, 2) ? dateTimeText(moment).slice(0, 16) : times.max
}
