import { expect, test } from 'vitest'
import { dateText, localDate, parseDateTime } from '@/core/dates'
import * as CalendarTools from './calendar_tools'
import * as ChineseCalendarTools from './chinese_calendar_tools'

const read = (text: string) => parseDateTime(text) ?? localDate(0)

test.each([
  [2026, 2, '2026-01-26', '2026-03-08', 28],
  [1, 1, '0001-01-01', '0001-02-11', 31],
  [9999, 12, '9999-11-29', '10000-01-09', 31],
])('the weeks around %i-%i run from %s to %s', (year, month, first, last, days) => {
  const grid = CalendarTools.monthGrid(year, month)
  expect([grid.length, dateText(grid[0]?.date ?? read('')), dateText(grid[41]?.date ?? read(''))]).toEqual([
    42,
    first,
    last,
  ])
  expect(grid.filter(({ inMonth }) => inMonth)).toHaveLength(days)
})

test.each([
  [0, 1],
  [10000, 1],
  [2026, 0],
  [2026, 13],
])('%i-%i has no calendar', (year, month) => {
  expect(() => CalendarTools.monthGrid(year, month)).toThrow('年月超出支持范围')
})

test.each([
  ['2026-01-10T18:00', '2026-01-10 周六 · 第 10 天 · ISO 第 2 周 · 平年 · 农历乙巳年（蛇）冬月廿二'],
  ['2024-12-30', '2024-12-30 周一 · 第 365 天 · ISO 第 1 周 · 闰年 · 农历甲辰年（龙）冬月三十'],
  ['1900-07-01', '1900-07-01 周日 · 第 182 天 · ISO 第 26 周 · 平年 · 农历庚子年（鼠）六月初五'],
])('%s is described', (date, text) => {
  expect(CalendarTools.copyText(CalendarTools.describe(read(date)))).toBe(text)
})

test.each([
  ['2000-01-07', '甲子 1 阳木 己卯 兔'],
  ['2000-01-06', '癸亥 60 阴水 己卯 兔'],
  ['1990-01-15', '庚辰 17 阳金 己巳 蛇'],
  ['2026-02-17', '壬戌 59 阳水 丙午 马'],
  ['1901-01-01', '己卯 16 阴土 庚子 鼠'],
  ['2100-12-31', '丁未 44 阴火 庚申 猴'],
])('the stem and branch of %s', (date, expected) => {
  const result = ChineseCalendarTools.calculate(read(date))
  const { dayStemBranch, position, polarity, element, yearStemBranch, animal } = result
  expect(`${dayStemBranch} ${position} ${polarity}${element} ${yearStemBranch} ${animal}`).toBe(expected)
})

test('stems and branches are known from 1901 to 2100', () => {
  expect(() => ChineseCalendarTools.calculate(read('1900-12-31'))).toThrow('当前版本支持 1901 至 2100 年')
  expect(() => ChineseCalendarTools.calculate(read('2101-01-01'))).toThrow('当前版本支持 1901 至 2100 年')
})
