import { addMonths, dateText, daysBetween, parseDateTime } from '@/core/dates'
import { decodeEntries, type Entries, isId, remove } from '@/core/entries'
import type { PlainObject } from '@/core/plain_object'
import { daysToMovable } from './holiday_countdown_tools'
import { daysToLunar, lunarText, solarToLunar } from './lunar_calendar'

/** As it is stored, its members in this order. */
export interface AnniversaryEntry {
  readonly id: number
  readonly title: string
  /** "2026-12-30T00:00:00.000" in local time. Only its day counts. */
  readonly date: string
  readonly category: string
  readonly note: string
}

export type Anniversaries = Entries<AnniversaryEntry>

/** Throws when any entry is not of this form. */
export const decode = (text: string): Anniversaries => decodeEntries(text, entryOf)

function entryOf({ id, title, date, category, note }: PlainObject): AnniversaryEntry {
  const entry = { id, title, date, category: category ?? '纪念日', note: note ?? '' }
  if (!isEntry(entry)) throw new Error('not an anniversary')
  return entry
}

function isEntry(entry: Readonly<Record<keyof AnniversaryEntry, unknown>>): entry is AnniversaryEntry {
  const { id, title, date, category, note } = entry
  const areTexts = [title, date, category, note].every((text) => typeof text === 'string')
  return isId(id) && areTexts && parseDateTime(String(date)) !== undefined
}

/** Adds an entry or puts it in the place of its former self, by date. */
export function put(entries: Anniversaries, entry: AnniversaryEntry): Anniversaries {
  return [...remove(entries, entry), entry].sort((a, b) => dayOf(a).getTime() - dayOf(b).getTime())
}

export function dayOf({ date }: Pick<AnniversaryEntry, 'date'>): Date {
  return parseDateTime(date) ?? new Date(Number.NaN)
}

/** Positive while it lies ahead. */
function daysFrom(entry: AnniversaryEntry, now: Date): number {
  return daysBetween(now, dayOf(entry))
}

export function status(entry: AnniversaryEntry, now: Date): string {
  const days = daysFrom(entry, now)
  if (days === 0) return '就是今天'
  return days > 0 ? `还有 ${days} 天` : `已经过去 ${-days} 天`
}

/** When a past day comes around again, if it is one that does; by the lunar calendar when its words say so. */
export function nextTime(entry: AnniversaryEntry, now: Date): string {
  const day = dayOf(entry)
  if (entry.category === '其他' || daysFrom(entry, now) >= 0) return ''
  const inYear = (year: number) => addMonths(day, 12 * (year - day.getFullYear()))
  const festival = entry.category === '节日' ? daysToMovable(entry.title, now) : undefined
  const isLunar = festival === undefined && /[农阴旧]历/.test(entry.title + entry.note)
  const lunar = isLunar ? solarToLunar(day) : undefined
  const movable = lunar ? daysToLunar(lunar, now) : festival
  const days = movable ?? daysBetween(now, inYear(now.getFullYear()))
  const date = lunar ? `农历${lunarText(lunar)}，` : ''
  if (days === 0) return `${date}今天是${entry.category}`
  return `${date}离下次还有 ${days > 0 ? days : daysBetween(now, inYear(now.getFullYear() + 1))} 天`
}

export function copyText(entry: AnniversaryEntry): string {
  return [entry.title, dateText(dayOf(entry)).replace(/^0+/, ''), entry.category].join('｜')
}

/** A line each. */
export function summary(entries: Anniversaries, now: Date): string {
  return entries
    .map((entry) => [copyText(entry), status(entry, now), nextTime(entry, now)].filter(Boolean).join('｜'))
    .join('\n')
}
