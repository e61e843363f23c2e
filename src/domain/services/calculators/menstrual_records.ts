import { addDays, dateText, daysBetween, parseDateTime } from '@/core/dates'
import { FormatError } from '@/core/errors'

/** Days as "2026-12-30"; without an end it still goes on. */
export interface MenstrualRecord {
  readonly start: string
  readonly end?: string
}

/** By start. */
export type MenstrualRecords = readonly MenstrualRecord[]

const isDay = (value: unknown): value is string =>
  typeof value === 'string' && /^\d{4}-\d\d-\d\d$/.test(value) && parseDateTime(value) !== undefined

/** Throws when any record is not of this form. */
export function decode(text: string): MenstrualRecords {
  const stored: unknown = JSON.parse(text)
  if (!Array.isArray(stored)) throw new Error('not a list')
  return stored.map(({ start, end }) => {
    if (!isDay(start) || (end !== undefined && !isDay(end))) throw new Error('not a record')
    return end === undefined ? { start } : { start, end }
  })
}

export function checked({ start, end }: MenstrualRecord, today: Date): MenstrualRecord {
  const day = dateText(today)
  if (start > day) throw new FormatError('开始日期不能晚于今天')
  if (end && end > day) throw new FormatError('结束日期不能晚于今天')
  if (end && end < start) throw new FormatError('结束日期不能早于开始日期')
  if (end && lengthOf(start, end) > 30) throw new FormatError('一次经期不能超过 30 天')
  return end ? { start, end } : { start }
}

/** Adds a record, or puts it in the place of `former`. Asked again when it is stored, since another tab may have been quicker. */
export function put(
  records: MenstrualRecords,
  record: MenstrualRecord,
  // With its end, one that was begun before is complete.
  former = records.find(({ start, end }) => start === record.start && !end),
): MenstrualRecords {
  const others = former ? remove(records, former) : records
  const last = ({ start, end = start }: MenstrualRecord) => end
  const isTaken = others.some((other) => other.start <= last(record) && last(other) >= record.start)
  if (isTaken) throw new FormatError('这几天已经有记录了')
  return [...others, record].toSorted((one, other) => (one.start < other.start ? -1 : 1))
}

export function remove(records: MenstrualRecords, { start }: MenstrualRecord): MenstrualRecords {
  return records.filter((record) => record.start !== start)
}

function dayOf(text: string): Date {
  return parseDateTime(text) ?? new Date(Number.NaN)
}

function lengthOf(start: string, end: string): number {
  return daysBetween(dayOf(start), dayOf(end)) + 1
}

export interface MenstrualSummary {
  readonly cycle?: number
  readonly period?: number
  readonly next?: string
}

/** A longer gap is a missing record. */
const longestCycle = 60
const counted = 6

/** The next one may be some days late; once half a cycle has passed, it is a record that is missing. */
export function summarize(records: MenstrualRecords, today: Date): MenstrualSummary {
  const cycles = records.slice(1).flatMap(({ start }, at) => {
    const days = daysBetween(dayOf(records[at]?.start ?? start), dayOf(start))
    return days <= longestCycle ? [days] : []
  })
  const periods = records.flatMap(({ start, end }) => (end ? [lengthOf(start, end)] : []))
  const cycle = mean(cycles)
  const last = records.at(-1)
  const first = last && dayOf(last.start)
  const next = cycle && first && addDays(first, cycle * Math.max(1, Math.round(daysBetween(first, today) / cycle)))
  return { cycle, period: mean(periods), next: next ? dateText(next) : undefined }
}

function mean(days: readonly number[]): number | undefined {
  const last = days.slice(-counted)
  return last.length > 0 ? Math.round(last.reduce((sum, value) => sum + value, 0) / last.length) : undefined
}

/** In a list from the newest on, only the first can still go on. */
export function recordText({ start, end }: MenstrualRecord, place = 0): string {
  if (end) return `${start} 至 ${end} · ${lengthOf(start, end)} 天`
  return `${start} 开始 · ${place > 0 ? '没有记结束日期' : '还没结束'}`
}
