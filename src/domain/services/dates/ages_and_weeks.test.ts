import { expect, test } from 'vitest'
import { dateText, localDate, parseDateTime } from '@/core/dates'
import { age, dateRange, weekInfo, workdays } from './ages_and_weeks'
import { copyText, interval } from './date_calculator_tools'

const read = (text: string) => parseDateTime(text) ?? localDate(0)

test.each([
  ['2000-02-29', '2023-02-27', '22 11 29 2023-02-28'],
  ['2000-02-29', '2023-02-28', '23 0 0 2024-02-29'],
  ['2000-01-31', '2000-03-30', '0 1 30 2001-01-31'],
  ['2000-01-31', '2024-01-30', '23 11 30 2024-01-31'],
  ['1958-07-31', '2026-12-31', '68 5 0 2027-07-31'],
  ['1999-06-01T18:00', '2024-09-13', '25 3 12 2025-06-01'],
])('born on %s, on %s one is %s', (birth, day, expected) => {
  const { years, months, days, nextBirthday } = age(read(birth), read(day))
  expect(`${years} ${months} ${days} ${dateText(nextBirthday)}`).toBe(expected)
})

test.each([
  ['2026-03-06', '2026-03-09', 1, 2],
  ['2026-03-09', '2026-03-06', 1, 2],
  ['2026-03-07', '2026-03-08', 0, 0],
  ['2026-03-06', '2026-03-06', 0, 1],
])('from %s to %s there are %i workdays, with the last day %i', (first, second, without, including) => {
  expect([workdays(read(first), read(second), false), workdays(read(first), read(second), true)]).toEqual([
    without,
    including,
  ])
})

test('an interval counts days, weeks and workdays in either order', () => {
  const whole = { days: 109573, weeks: 15653, remainingDays: 2, workdays: 78267 }
  expect(interval(localDate(1900), localDate(2200))).toMatchObject(whole)
  expect(copyText(interval(localDate(2026, 8, 3), localDate(2026, 6, 19))).split('\n')).toEqual([
    '开始日期：2026 年 08 月 03 日',
    '结束日期：2026 年 06 月 19 日',
    '相差自然日：45 天',
    '周数：6 周 3 天',
    '含首尾日期：46 天',
    '工作日（未扣法定节假日）：31 天',
  ])
})

test('a list of dates keeps its step, a monthly one the day that it began with', () => {
  const list = (from: string, to: string, step: 'day' | 'week' | 'month') =>
    dateRange(read(from), read(to), step).map((date) => dateText(date).slice(5))
  expect(list('2024-01-01', '2024-01-28', 'week')).toEqual(['01-01', '01-08', '01-15', '01-22'])
  expect(list('2024-01-31T09:00', '2024-04-30', 'month')).toEqual(['01-31', '02-29', '03-31', '04-30'])
  expect(list('2000-01-01', '2027-05-18', 'day')).toHaveLength(10_000)
  expect(() => list('2000-01-01', '2027-05-19', 'day')).toThrow('日期列表不能超过 10000 项')
})

test('dates in the wrong order are refused', () => {
  expect(() => age(read('2024-01-02'), read('2024-01-01'))).toThrow('计算日期不能早于出生日期')
  expect(() => dateRange(read('2024-01-02'), read('2024-01-01'), 'day')).toThrow('结束日期不能早于开始日期')
})

test('a week runs from Monday to Sunday', () => {
  const { start, end, ...week } = weekInfo(read('2021-01-03T20:00'))
  expect([dateText(start), dateText(end), week]).toEqual([
    '2020-12-28',
    '2021-01-03',
    { year: 2020, week: 53, weekday: 7 },
  ])
})
