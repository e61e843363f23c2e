import { dateText, daysBetween, localDate } from '@/core/dates'
import { FormatError } from '@/core/errors'
import { solarToLunar } from './lunar_calendar'

export interface ChineseCalendarResult {
  readonly date: Date
  readonly dayStemBranch: string
  /** Of the lunar year, as people count it, and so is the animal. */
  readonly yearStemBranch: string
  readonly animal: string
  /** The day's place in the cycle of sixty, from 1. */
  readonly position: number
  readonly element: string
  readonly polarity: string
}

const stems = '甲乙丙丁戊己庚辛壬癸'
const branches = '子丑寅卯辰巳午未申酉戌亥'
const animals = '鼠牛虎兔龙蛇马羊猴鸡狗猪'
const elements = '木木火火土土金金水水'

export function calculate(date: Date): ChineseCalendarResult {
  const year = date.getFullYear()
  if (year < 1901 || year > 2100) throw new FormatError('当前版本支持 1901 至 2100 年')
  // 7 January 2000 and the year 1984 begin a cycle.
  const day = placeInCycle(daysBetween(localDate(2000, 1, 7), date))
  const lunarYear = solarToLunar(date)?.year ?? year
  return {
    date,
    dayStemBranch: stemBranch(day),
    yearStemBranch: stemBranch(placeInCycle(lunarYear - 1984)),
    animal: animalOf(lunarYear),
    position: day + 1,
    element: elements.charAt(day % 10),
    polarity: day % 2 ? '阴' : '阳',
  }
}

export function copyText(result: ChineseCalendarResult): string {
  return [
    `公历日期：${dateText(result.date)}`,
    `日干支：${result.dayStemBranch}（六十甲子第 ${result.position} 位）`,
    `日干属性：${result.polarity}${result.element}`,
    `年干支：${result.yearStemBranch}`,
    `生肖：${result.animal}`,
    '年干支和生肖按农历新年换年，不等同于按立春换年的八字年柱。',
  ].join('\n')
}

/** "丙午年（马）" */
export function yearName(year: number): string {
  return `${stemBranch(placeInCycle(year - 1984))}年（${animalOf(year)}）`
}

function animalOf(year: number): string {
  return animals.charAt(placeInCycle(year - 1984) % 12)
}

function placeInCycle(distance: number): number {
  return ((distance % 60) + 60) % 60
}

function stemBranch(place: number): string {
  return stems.charAt(place % 10) + branches.charAt(place % 12)
}
