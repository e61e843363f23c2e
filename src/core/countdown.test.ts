import { expect, test } from 'vitest'
import { at, ofDuration, pause, progress, start } from './countdown'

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

test('what is left is a part of the whole', () => {
  expect([progress(150, 300), progress(400, 300), progress(0, 0)]).toEqual([0.5, 1, 0])
})

test('whoever sets the clock back waits no longer', () => {
  const day = 24 * 3_600_000
  const running = at(start(ofDuration(300_000), 2 * day), 2 * day + 100_000)
  const after = at(running, day)
  expect(after).toMatchObject({ status: 'running', remaining: 200_000 })
  expect(at(after, day + 50_000)).toMatchObject({ remaining: 150_000 })
})
