import { expect, test } from 'vitest'
import * as CountdownTools from './countdown_tools'

const { at, format, fromParts, ofDuration, partsOf, pause, progress, start } = CountdownTools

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
  expect([progress(150, 300), progress(400, 300), progress(0, 0)]).toEqual([0.5, 1, 0])
  expect(() => fromParts({ hours: 100, minutes: 60, seconds: 0 })).toThrow('小时应在 0 到 99 之间')
  expect(() => fromParts({ hours: 0, minutes: 0, seconds: 60 })).toThrow('分钟和秒数应在 0 到 59 之间')
})

test('a countdown is right after the phone has slept, and keeps its time while it is paused', () => {
  const running = start(ofDuration(300_000), 1_000_000)
  expect(at(running, 1_250_000)).toMatchObject({ status: 'running', remaining: 50_000 })

  const paused = pause(running, 1_050_000)
  const again = start(at(paused, 9_000_000), 9_000_000)
  expect(again).toMatchObject({ remaining: 250_000, endTime: 9_250_000 })

  const completed = at(again, 20_000_000)
  expect(completed).toEqual({ status: 'completed', total: 300_000, remaining: 0 })
  expect(start(completed, 0).remaining).toBe(300_000)
  expect(() => start(ofDuration(0), 0)).toThrow('请先设置一个大于 0 秒的时长')
})
