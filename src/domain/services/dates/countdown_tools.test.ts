import { expect, test } from 'vitest'
import { format, fromParts, partsOf } from './countdown_tools'

test.each([
  [{ hours: 0, minutes: 5, seconds: 0 }, '00:05:00'],
  [{ hours: 1, minutes: 30, seconds: 9 }, '01:30:09'],
  [{ hours: 99, minutes: 59, seconds: 59 }, '99:59:59'],
])('%o is written %s', (parts, text) => {
  expect(format(fromParts(parts))).toBe(text)
  expect(partsOf(fromParts(parts))).toEqual(parts)
})

test('begun seconds do not count, and nothing is beyond 99:59:59', () => {
  expect([299_999, 999, -5000, 4e9].map(format)).toEqual(['00:04:59', '00:00:00', '00:00:00', '99:59:59'])
  expect(() => fromParts({ hours: 100, minutes: 60, seconds: 0 })).toThrow('小时应在 0 到 99 之间')
  expect(() => fromParts({ hours: 0, minutes: 0, seconds: 60 })).toThrow('分钟和秒数应在 0 到 59 之间')
})
