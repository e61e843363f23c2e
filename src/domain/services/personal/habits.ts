import { dateText, parseDateTime } from '@/core/dates'
import { decodeEntries, type Entries, isId } from '@/core/entries'
import type { PlainObject } from '@/core/plain_object'

/** As it is stored, its members in this order. */
export interface HabitEntry {
  readonly id: number
  readonly name: string
  /** The days on which it was done, as "2026-12-30", each once and by date. */
  readonly checkedDates: readonly string[]
}

export type Habits = Entries<HabitEntry>

/** Throws when any habit is not of this form. */
export const decode = (text: string): Habits => decodeEntries(text, habitOf)

function habitOf({ id, name, checkedDates }: PlainObject): HabitEntry {
  if (!isId(id) || typeof name !== 'string' || !Array.isArray(checkedDates)) throw new Error('not a habit')
  return { id, name, checkedDates: inOrder(checkedDates.map(String)) }
}

function inOrder(days: readonly string[]): readonly string[] {
  return [...new Set(days)].sort()
}

export function checkedOn({ checkedDates }: HabitEntry, day: string): boolean {
  return checkedDates.includes(day)
}

/** Says what is to be, so that two tabs that tick the same habit don't undo each other. */
export function check(habits: Habits, { id }: HabitEntry, day: string, done: boolean): Habits {
  return habits.map((habit) => {
    if (habit.id !== id) return habit
    const others = habit.checkedDates.filter((other) => other !== day)
    return { ...habit, checkedDates: done ? inOrder([...others, day]) : others }
  })
}

export function clearChecks(habits: Habits): Habits {
  return habits.map((habit) => ({ ...habit, checkedDates: [] }))
}

export function doneOn(habits: Habits, day: string): Habits {
  return habits.filter((habit) => checkedOn(habit, day))
}

/** The most days that one habit has, in a row or not. */
export function longest(habits: Habits): number {
  return Math.max(0, ...habits.map(({ checkedDates }) => checkedDates.length))
}

/** "今日" or "3月5日" */
export function dayLabel(day: string, today: Date): string {
  const date = parseDateTime(day)
  return !date || day === dateText(today) ? '今日' : `${date.getMonth() + 1}月${date.getDate()}日`
}

export function summary(habits: Habits, day: string, today: Date): string {
  if (habits.length === 0) return ''
  const lines = habits.map((habit) => `${checkedOn(habit, day) ? '✓' : '○'} ${habit.name}`)
  return [`${dayLabel(day, today)}完成 ${doneOn(habits, day).length} / ${habits.length}`, ...lines].join('\n')
}
