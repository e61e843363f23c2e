import { addDays, daysBetween, localDate } from '@/core/dates'

const firstYear = 1900

/**
 * The lunar years from 1900 to 2100. Bits 15 to 4 are months 1 to 12: set when the month has 30 days, else it has 29.
 * Bits 3 to 0 name the month that a leap month follows, if there is one; it has 30 days when bit 16 is set.
 */
const years = [
  0x04bd8, 0x04ae0, 0x0a570, 0x054d5, 0x0d260, 0x0d950, 0x16554, 0x056a0, 0x09ad0, 0x055d2, 0x04ae0, 0x0a5b6, 0x0a4d0,
  0x0d250, 0x1d255, 0x0b540, 0x0d6a0, 0x0ada2, 0x095b0, 0x14977, 0x04970, 0x0a4b0, 0x0b4b5, 0x06a50, 0x06d40, 0x1ab54,
  0x02b60, 0x09570, 0x052f2, 0x04970, 0x06566, 0x0d4a0, 0x0ea50, 0x06e95, 0x05ad0, 0x02b60, 0x186e3, 0x092e0, 0x1c8d7,
  0x0c950, 0x0d4a0, 0x1d8a6, 0x0b550, 0x056a0, 0x1a5b4, 0x025d0, 0x092d0, 0x0d2b2, 0x0a950, 0x0b557, 0x06ca0, 0x0b550,
  0x15355, 0x04da0, 0x0a5b0, 0x14573, 0x052b0, 0x0a9a8, 0x0e950, 0x06aa0, 0x0aea6, 0x0ab50, 0x04b60, 0x0aae4, 0x0a570,
  0x05260, 0x0f263, 0x0d950, 0x05b57, 0x056a0, 0x096d0, 0x04dd5, 0x04ad0, 0x0a4d0, 0x0d4d4, 0x0d250, 0x0d558, 0x0b540,
  0x0b6a0, 0x195a6, 0x095b0, 0x049b0, 0x0a974, 0x0a4b0, 0x0b27a, 0x06a50, 0x06d40, 0x0af46, 0x0ab60, 0x09570, 0x04af5,
  0x04970, 0x064b0, 0x074a3, 0x0ea50, 0x06b58, 0x05ac0, 0x0ab60, 0x096d5, 0x092e0, 0x0c960, 0x0d954, 0x0d4a0, 0x0da50,
  0x07552, 0x056a0, 0x0abb7, 0x025d0, 0x092d0, 0x0cab5, 0x0a950, 0x0b4a0, 0x0baa4, 0x0ad50, 0x055d9, 0x04ba0, 0x0a5b0,
  0x15176, 0x052b0, 0x0a930, 0x07954, 0x06aa0, 0x0ad50, 0x05b52, 0x04b60, 0x0a6e6, 0x0a4e0, 0x0d260, 0x0ea65, 0x0d530,
  0x05aa0, 0x076a3, 0x096d0, 0x04afb, 0x04ad0, 0x0a4d0, 0x1d0b6, 0x0d250, 0x0d520, 0x0dd45, 0x0b5a0, 0x056d0, 0x055b2,
  0x049b0, 0x0a577, 0x0a4b0, 0x0aa50, 0x1b255, 0x06d20, 0x0ada0, 0x14b63, 0x09370, 0x049f8, 0x04970, 0x064b0, 0x168a6,
  0x0ea50, 0x06b20, 0x1a6c4, 0x0aae0, 0x092e0, 0x0d2e3, 0x0c960, 0x0d557, 0x0d4a0, 0x0da50, 0x05d55, 0x056a0, 0x0a6d0,
  0x055d4, 0x052d0, 0x0a9b8, 0x0a950, 0x0b4a0, 0x0b6a6, 0x0ad50, 0x055a0, 0x0aba4, 0x0a5b0, 0x052b0, 0x0b273, 0x06930,
  0x07337, 0x06aa0, 0x0ad50, 0x14b55, 0x04b60, 0x0a570, 0x054e4, 0x0d160, 0x0e968, 0x0d520, 0x0daa0, 0x16aa6, 0x056d0,
  0x04ae0, 0x0a9d4, 0x0a4d0, 0x0d150, 0x0f252, 0x0d520,
]

/** The day in April on which 清明 falls, a digit a year from 1900 to 2100. */
const qingmingDays =
  '5566556655665556555655565556555655565556555655555555555555555555555555555555455545554555455545554555' +
  '45554555445544554455445544554455445544554445444544454445444544454445444544444444444444444444444444445'

export function coversYear(year: number): boolean {
  return year >= firstYear && year < firstYear + years.length
}

/** The date of a day of the lunar years that are covered. A month that is followed by its leap month is always the regular one. */
export function lunarToSolar(year: number, month: number, day: number): Date {
  let days = day - 1
  for (let earlier = firstYear; earlier < year; earlier++) days += daysBeforeMonth(earlier, 13)
  return addDays(localDate(firstYear, 1, 31), days + daysBeforeMonth(year, month))
}

export interface LunarDate {
  readonly year: number
  readonly month: number
  readonly day: number
  readonly isLeapMonth: boolean
}

/** Undefined outside of the years that are covered. */
export function solarToLunar(date: Date): LunarDate | undefined {
  let year = date.getFullYear()
  if (coversYear(year) && daysBetween(lunarToSolar(year, 1, 1), date) < 0) year--
  if (!coversYear(year)) return undefined
  let days = daysBetween(lunarToSolar(year, 1, 1), date)
  const word = years[year - firstYear] ?? 0
  for (let month = 1; month <= 12; month++) {
    const lengths = [29 + ((word >> (16 - month)) & 1), (word & 0xf) === month ? 29 + ((word >> 16) & 1) : 0]
    for (const [place, length] of lengths.entries()) {
      if (days < length) return { year, month, day: days + 1, isLeapMonth: place === 1 }
      days -= length
    }
  }
  return undefined
}

/**
 * Days until such a day of the lunar calendar comes again, 0 on the day itself. Who was born in a leap month celebrates in the
 * regular one, and who was born on a 30th on the last day of a shorter month.
 */
export function daysToLunar({ month, day }: LunarDate, now: Date): number | undefined {
  const year = now.getFullYear()
  return [year - 1, year, year + 1]
    .filter(coversYear)
    .map((each) => {
      const date = lunarToSolar(each, month, day)
      return daysBetween(now, solarToLunar(date)?.day === day ? date : addDays(date, -1))
    })
    .find((days) => days >= 0)
}

const digits = '一二三四五六七八九十'
const months = ['正月', ...'二三四五六七八九十', '冬月', '腊月'].map((name) => (name.length > 1 ? name : `${name}月`))

/** "腊月廿三", "闰二月初一" */
export function lunarText({ month, day, isLeapMonth }: LunarDate): string {
  const tens = ['初', '十', '廿', '三'][Math.floor((day - 1) / 10)]
  const written = day === 20 ? '二十' : day === 30 ? '三十' : `${tens}${digits[(day - 1) % 10]}`
  return `${isLeapMonth ? '闰' : ''}${months[month - 1]}${written}`
}

export function qingming(year: number): Date {
  return localDate(year, 4, Number(qingmingDays[year - firstYear]))
}

function daysBeforeMonth(year: number, month: number): number {
  const word = years[year - firstYear] ?? 0
  const leapMonth = word & 0xf
  let days = leapMonth > 0 && leapMonth < month ? 29 + ((word >> 16) & 1) : 0
  for (let earlier = 1; earlier < month; earlier++) days += 29 + ((word >> (16 - earlier)) & 1)
  return days
}
