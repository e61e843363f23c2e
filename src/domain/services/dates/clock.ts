import { dateTimeText } from '@/core/dates'

/** Whose clock: that of the device or that of UTC. */
export type ClockZone = 'local' | 'utc'

export interface ClockReading {
  readonly year: number
  /** Two digits, as everything below. */
  readonly month: string
  readonly day: string
  /** "08:30:00.000" */
  readonly time: string
  /** "星期一" to "星期日" */
  readonly weekday: string
}

export function readClock(date: Date, zone: ClockZone): ClockReading {
  const text = zone === 'utc' ? date.toISOString() : dateTimeText(date)
  const [, year, month = '', day = '', time = ''] = /^(.\d+)-(\d\d)-(\d\d)T([\d:.]+)/.exec(text) ?? []
  const weekday = zone === 'utc' ? date.getUTCDay() : date.getDay()
  return { year: Number(year), month, day, time, weekday: `星期${'日一二三四五六'.charAt(weekday)}` }
}

/** "UTC+08:00", of minutes east of Greenwich. */
export function offsetText(minutes: number): string {
  const size = Math.floor(Math.abs(minutes))
  const two = (value: number) => String(value).padStart(2, '0')
  return `UTC${minutes < 0 ? '-' : '+'}${two(Math.floor(size / 60))}:${two(size % 60)}`
}

/** What people call the time zone of the device, such as "中国标准时间". */
export function deviceZoneName(date: Date): string {
  const parts = new Intl.DateTimeFormat('zh-CN', { timeZoneName: 'long' }).formatToParts(date)
  return parts.find(({ type }) => type === 'timeZoneName')?.value ?? ''
}
