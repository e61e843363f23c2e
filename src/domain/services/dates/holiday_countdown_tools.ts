import { addDays, daysBetween, localDate, startOfDay, weekday } from '@/core/dates'
import { coversYear, lunarToSolar, qingming } from './lunar_calendar'

export interface HolidayCountdownItem {
  readonly name: string
  readonly date: Date
  /** Empty for festivals that have the same date every year. */
  readonly subtitle: string
  readonly daysRemaining: number
}

type Festival = readonly [name: string, month: number, day: number, subtitle?: string]

const gregorianFestivals: readonly Festival[] = [
  ['元旦', 1, 1],
  ['情人节', 2, 14],
  ['妇女节', 3, 8],
  ['植树节', 3, 12],
  ['劳动节', 5, 1],
  ['青年节', 5, 4],
  ['儿童节', 6, 1],
  ['建党节', 7, 1],
  ['建军节', 8, 1],
  ['教师节', 9, 10],
  ['国庆节', 10, 1],
  ['平安夜', 12, 24],
  ['圣诞节', 12, 25],
]

const lunarFestivals: readonly Festival[] = [
  ['春节', 1, 1, '农历正月初一'],
  ['元宵节', 1, 15, '农历正月十五'],
  ['龙抬头', 2, 2, '农历二月初二'],
  ['上巳节', 3, 3, '农历三月初三'],
  ['端午节', 5, 5, '农历五月初五'],
  ['七夕节', 7, 7, '农历七月初七'],
  ['中元节', 7, 15, '农历七月十五'],
  ['中秋节', 8, 15, '农历八月十五'],
  ['重阳节', 9, 9, '农历九月初九'],
  ['腊八节', 12, 8, '农历腊月初八'],
]

/** Not in the list, but kept by many: each on the first such day of the week from this date on, 7 for Sunday. */
const weekdayFestivals = [
  ['母亲节', 5, 8, 7],
  ['父亲节', 6, 15, 7],
  ['感恩节', 11, 22, 4],
] as const

/** The 12 festivals that come next, one of today first. */
export function upcoming(now = new Date()): readonly HolidayCountdownItem[] {
  return allFrom(now).slice(0, 12)
}

/** Days to the next festival of a title such as "中秋" or "春节回家", when it has another date each year. */
export function daysToMovable(title: string, now: Date): number | undefined {
  const isMeant = (name: string) => title.includes(name.slice(0, 2))
  const [, month, from, day] = weekdayFestivals.find(([name]) => isMeant(name)) ?? []
  if (!day) return allFrom(now).find(({ name, subtitle }) => subtitle && isMeant(name))?.daysRemaining
  return [now.getFullYear(), now.getFullYear() + 1]
    .map((year) => localDate(year, month, from))
    .map((first) => daysBetween(now, addDays(first, (day - weekday(first) + 7) % 7)))
    .find((days) => days >= 0)
}

function allFrom(now: Date): HolidayCountdownItem[] {
  const today = startOfDay(now)
  const year = today.getFullYear()
  // 腊八节 and 除夕 of the lunar year before may lie ahead until February.
  return [year - 1, year, year + 1]
    .flatMap(yearFestivals)
    .map((festival) => ({ ...festival, daysRemaining: daysBetween(today, festival.date) }))
    .filter(({ daysRemaining }) => daysRemaining >= 0)
    .sort((a, b) => a.daysRemaining - b.daysRemaining || (a.name < b.name ? -1 : 1))
}

/** Those of the lunar calendar go by the lunar year of the same number, whose last weeks lie in the next one. */
function yearFestivals(year: number): Omit<HolidayCountdownItem, 'daysRemaining'>[] {
  const dated = (festivals: readonly Festival[], toDate: typeof lunarToSolar) =>
    festivals.map(([name, month, day, subtitle = '']) => ({ name, date: toDate(year, month, day), subtitle }))
  if (!coversYear(year)) return dated(gregorianFestivals, localDate)
  return [
    ...dated(gregorianFestivals, localDate),
    ...dated(lunarFestivals, lunarToSolar),
    { name: '清明节', date: qingming(year), subtitle: '节气·清明' },
    { name: '除夕', date: addDays(lunarToSolar(year + 1, 1, 1), -1), subtitle: '农历年最后一天' },
  ]
}
