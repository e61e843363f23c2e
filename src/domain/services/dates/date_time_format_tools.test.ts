import { afterAll, beforeAll, expect, test } from 'vitest'
import type { ClockZone } from './clock'
import { format, parse, weekdayName } from './date_time_format_tools'

const zone = process.env.TZ
beforeAll(() => {
  process.env.TZ = 'America/New_York'
})
afterAll(() => {
  process.env.TZ = zone
})

test.each<[string, ClockZone, string]>([
  [' 2026/8/3 9:05 ', 'local', '2026-08-03T13:05:00.000Z'],
  ['２０２６／８／３ ９：０５', 'utc', '2026-08-03T09:05:00.000Z'],
  ['2026/8/3 9:05', 'utc', '2026-08-03T09:05:00.000Z'],
  ['2026-08-03t19:30:00.5', 'utc', '2026-08-03T19:30:00.500Z'],
  ['2026-08-03T19:30:00.123456+0800', 'local', '2026-08-03T11:30:00.123456Z'],
  ['2026-08-03 19-03:30', 'local', '2026-08-03T22:30:00.000Z'],
  ['2026年8月3日', 'utc', '2026-08-03T00:00:00.000Z'],
  ['2026年08月03日 19:30:00 星期一', 'utc', '2026-08-03T19:30:00.000Z'],
  ['2026年8月3日19点30分', 'utc', '2026-08-03T19:30:00.000Z'],
  ['26年8月3日', 'utc', '2026-08-03T00:00:00.000Z'],
  ['2026.8.3 9:05', 'utc', '2026-08-03T09:05:00.000Z'],
  ['20260803', 'utc', '2026-08-03T00:00:00.000Z'],
  ['发件时间：二〇二六年八月三日（星期一）下午7点半', 'utc', '2026-08-03T19:30:00.000Z'],
  ['Mon, 3 Aug 2026 19:30:00 +0800 (CST)', 'local', '2026-08-03T11:30:00.000Z'],
  ['Aug 3, 2026 at 12:30 AM', 'utc', '2026-08-03T00:30:00.000Z'],
  ['Mon Aug  3 19:30:00 CST 2026', 'utc', '2026-08-03T11:30:00.000Z'],
  ['[03/Aug/2026:19:30:00 +0800]', 'utc', '2026-08-03T11:30:00.000Z'],
  ['20260803193000', 'utc', '2026-08-03T19:30:00.000Z'],
  ['2026-08-03 19:30:00.123456789 GMT+8', 'utc', '2026-08-03T11:30:00.123456Z'],
  ['2024-02-29', 'utc', '2024-02-29T00:00:00.000Z'],
  ['0099-12-31', 'utc', '0099-12-31T00:00:00.000Z'],
])('%s as %s time is %s', (text, zone, expected) => {
  expect(format(parse(text, zone), 'rfc3339')).toBe(expected)
})

test.each([
  ['  ', '请输入日期时间'],
  ['8月3日', '无法识别日期格式，请使用年-月-日和可选时间'],
  ['8/3/2026', '无法识别日期格式，请使用年-月-日和可选时间'],
  ['2026-08-03 19:30 EST', '无法识别日期格式，请使用年-月-日和可选时间'],
  ['2026-13-01', '日期或时间数值超出有效范围'],
  ['2026-08-03 24:00', '日期或时间数值超出有效范围'],
  ['2026-8-3T19:30+08:00', '时区偏移格式无效'],
  ['2026-08-03t19:30:00+08:00', '时区偏移格式无效'],
  ['2026-08-03Z', '时区偏移格式无效'],
  ['2026-02-29', '日期不存在，请检查月份和天数'],
  ['2026-04-31T08:00+08:00', '日期不存在，请检查月份和天数'],
  ['2024-03-10 02:30', '日期不存在，请检查月份和天数'], // the clocks skip this hour
])('%j: %s', (text, message) => {
  expect(() => parse(text, 'local')).toThrow(message)
})

test('all styles, here and in UTC', () => {
  const value = parse('2026-08-03T01:00:00+08:00', 'local')
  const styles = ['standard', 'slash', 'chinese', 'dateOnly', 'iso8601', 'rfc3339'] as const
  expect(styles.map((style) => format(value, style))).toEqual([
    '2026-08-02 13:00:00',
    '2026/08/02 13:00',
    '2026年08月02日 13:00:00 星期日',
    '2026-08-02',
    '2026-08-02T13:00:00.000',
    '2026-08-02T17:00:00.000Z',
  ])
  expect(format(value, 'standard', 'utc')).toBe('2026-08-02 17:00:00')
  expect(format(value, 'iso8601', 'utc')).toBe('2026-08-02T17:00:00.000Z')
  expect(weekdayName(value)).toBe('星期日')
})

test('the weekday is that of the clock on which the result is shown', () => {
  expect(weekdayName(parse('2026-08-03T01:00:00Z', 'local'), 'local')).toBe('星期日')
})
