import { afterAll, beforeAll, expect, test } from 'vitest'
import {
  addDays,
  addMonths,
  dateText,
  dateTimeText,
  daysBetween,
  isoWeek,
  localDate,
  newTimeId,
  parseDateTime,
  startOfDay,
  weekday,
} from './dates'

const zone = process.env.TZ
beforeAll(() => {
  process.env.TZ = 'America/New_York' // the clocks change on 10 March and 3 November 2024
})
afterAll(() => {
  process.env.TZ = zone
})

const read = (text: string) => parseDateTime(text) ?? new Date(Number.NaN)

test.each([
  ['2024-05-01', '2024-05-01T00:00:00.000'],
  ['2024-05-01T08:30:05.123456', '2024-05-01T08:30:05.123'],
  ['2024-05-01 08:30', '2024-05-01T08:30:00.000'],
  ['2024-05-01T12:00:00Z', '2024-05-01T08:00:00.000'],
  ['2024-05-01T12:00:00+0800', '2024-05-01T00:00:00.000'],
  ['0099-12-31', '0099-12-31T00:00:00.000'],
])('%s is the local time %s', (text, local) => {
  expect(dateTimeText(read(text))).toBe(local)
})

test.each(['', '2024-02-30', '2024-13-01', '2024-5-1', '2024-05-01T25:00', 'May 1, 2024'])('%j is no date', (text) => {
  expect(parseDateTime(text)).toBeUndefined()
})

test('microseconds are written when there are any', () => {
  expect(dateTimeText(read('2024-05-01T08:30'), 45)).toBe('2024-05-01T08:30:00.000045')
})

test('days are counted on the calendar, also when the clocks change', () => {
  expect(daysBetween(read('2024-03-09T23:00'), read('2024-03-11T01:00'))).toBe(2)
  expect(daysBetween(read('2024-11-04'), read('2024-11-02'))).toBe(-2)
  expect(dateTimeText(addDays(read('2024-03-09T08:00'), 1))).toBe('2024-03-10T08:00:00.000')
  expect(dateTimeText(startOfDay(read('2024-11-03T23:30')))).toBe('2024-11-03T00:00:00.000')
})

test('a month step is cut to the length of the month', () => {
  const from = read('2024-01-31')
  expect([1, -2, 12, 13].map((months) => dateText(addMonths(from, months)))).toEqual([
    '2024-02-29',
    '2023-11-30',
    '2025-01-31',
    '2025-02-28',
  ])
})

test('years below 100 are those of their number', () => {
  expect(dateTimeText(localDate(99, 2, 29))).toBe('0099-03-01T00:00:00.000')
})

// Checked with `date +%u,%G,%V`.
test.each([
  ['2021-01-03', 7, 2020, 53],
  ['2024-12-30', 1, 2025, 1],
  ['2026-01-01', 4, 2026, 1],
  ['2026-07-13', 1, 2026, 29],
])('%s is weekday %i of week %i-%i', (date, day, year, week) => {
  expect(weekday(read(date))).toBe(day)
  expect(isoWeek(read(date))).toEqual({ year, week })
})

test('ids of records made in the same moment differ', () => {
  expect(new Set(Array.from({ length: 100 }, newTimeId)).size).toBe(100)
})
