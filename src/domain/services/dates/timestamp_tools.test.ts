import { expect, test } from 'vitest'
import { format, fromDateTime, numberIn, parse } from './timestamp_tools'

test.each([
  [' 1700000000 ', 'auto', 'seconds', '2023-11-14 22:13:20.000'],
  ['１７００００００００', 'auto', 'seconds', '2023-11-14 22:13:20.000'],
  ['99999999999', 'auto', 'seconds', '5138-11-16 09:46:39.000'],
  ['100000000000', 'auto', 'milliseconds', '1973-03-03 09:46:40.000'],
  ['1700000000.1234567', 'auto', 'seconds', '2023-11-14 22:13:20.123'],
  ['1700000000123456', 'auto', 'microseconds', '2023-11-14 22:13:20.123'],
  ['1700000000123456789', 'auto', 'nanoseconds', '2023-11-14 22:13:20.123'],
  ['-1', 'auto', 'seconds', '1969-12-31 23:59:59.000'],
  ['0x10', 'milliseconds', 'milliseconds', '1970-01-01 00:00:00.016'],
  ['8640000000000000', 'milliseconds', 'milliseconds', '275760-09-13 00:00:00.000'],
  ['-8640000000000', 'seconds', 'seconds', '-271821-04-20 00:00:00.000'],
  ['-62135596800', 'seconds', 'seconds', '1-01-01 00:00:00.000'],
] as const)('%s read as %s is in %s: %s', (text, unit, used, utc) => {
  const result = parse(text, unit)
  expect([result.unit, format(result.dateTime, 'utc')]).toEqual([used, utc])
})

test('seconds are cut towards zero', () => {
  expect(parse('-1500', 'milliseconds')).toMatchObject({ unixSeconds: -1, unixMilliseconds: -1500 })
  expect(fromDateTime(new Date(-500)).unixSeconds).toBe(0)
})

test('a date becomes a number that reads as that date again', () => {
  const numbers = ['2026-08-03T11:30Z', '1972-01-01T00:00Z'].map((text) => {
    const date = fromDateTime(new Date(text))
    return [numberIn('auto', date), numberIn('seconds', date), numberIn('milliseconds', date)]
  })
  expect(numbers).toEqual([
    ['1785756600000', '1785756600', '1785756600000'],
    ['63072000', '63072000', '63072000000'],
  ])
})

test.each([
  ['', 'auto', '请输入整数时间戳'],
  ['1.5', 'auto', '请输入整数时间戳'],
  ['0xZZ', 'auto', '请输入整数时间戳'],
  ['8640000000000001', 'milliseconds', '时间戳超出支持范围'],
  ['9223372036854775807', 'seconds', '时间戳超出支持范围'],
] as const)('%j in %s: %s', (text, unit, message) => {
  expect(() => parse(text, unit)).toThrow(message)
})
