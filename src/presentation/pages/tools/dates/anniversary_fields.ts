import { dateText, dateTimeText } from '@/core/dates'
import { FormatError } from '@/core/errors'
import { trim } from '@/core/text'
import { type AnniversaryEntry, dayOf } from '@/domain/services/dates/anniversary_tools'
import { choice, line } from '@/presentation/models/fields'
import type { Values } from '@/presentation/models/form'
import { day } from './date_fields'

const categories = { 纪念日: '纪念日', 生日: '生日', 节日: '节日', 其他: '其他' }

/** What the user enters for a new entry, or changes of this one. */
export function anniversaryFields(entry?: AnniversaryEntry) {
  const category = entry?.category ?? '纪念日'
  return {
    title: { ...line('名称', { start: entry?.title }), read: readTitle },
    category: choice<string>('分类', { ...categories, [category]: category }, { start: category }),
    date: { ...day('日期'), ...(entry && { start: dateText(dayOf(entry)) }) },
    note: { ...line('备注（可选）', { start: entry?.note }), read: trim },
  }
}

function readTitle(shown: string): string {
  const title = trim(shown)
  if (title === '') throw new FormatError('请输入纪念日名称')
  return title
}

/** The entry as the user wants it. While its day stays, so does its time of day. */
export function entryWith(
  { title, category, date, note }: Values<ReturnType<typeof anniversaryFields>>,
  before: Pick<AnniversaryEntry, 'id' | 'date'>,
): AnniversaryEntry {
  const isSameDay = dateText(date) === dateText(dayOf(before))
  return { id: before.id, title, date: isSameDay ? before.date : dateTimeText(date), category, note }
}
