import { expect, test } from 'vitest'
import { addDays } from '@/core/dates'
import * as CoinFlips from './coin_flips'
import * as Settings from './pomodoro_settings'
import { noStats, record, sessionsOn, streakOn } from './pomodoro_stats'

const day = (date: number) => new Date(2024, 2, date, 23, 59)

test('completed countdowns count for their day, and days in a row make a streak', () => {
  const stats = [9, 9, 10].reduce((before, date) => record(before, day(date), 25), noStats)
  expect(stats).toEqual({ totalSessions: 3, totalMinutes: 75, dailySessions: { '2024-03-09': 2, '2024-03-10': 1 } })
  expect([sessionsOn(stats, day(9)), sessionsOn(stats, day(11))]).toEqual([2, 0])
  expect([streakOn(stats, day(10)), streakOn(stats, day(11))]).toEqual([2, 0])
  for (const minutes of [0, 241]) {
    expect(() => record(stats, day(9), minutes)).toThrow('专注时长必须在 1 到 240 分钟之间')
  }
})

test('the oldest of 371 days is forgotten, but not in the totals', () => {
  let stats = noStats
  for (let days = 0; days < 371; days++) stats = record(stats, addDays(day(1), days), 15)
  expect(Object.keys(stats.dailySessions)).toHaveLength(370)
  expect([sessionsOn(stats, day(1)), sessionsOn(stats, day(2)), stats.totalSessions]).toEqual([0, 1, 371])
})

test.each([
  ['{"minutes":40,"theme":9}', { minutes: 25, theme: 4 }],
  ['{"minutes":45.9,"theme":-1,"stats":[]}', { minutes: 45, theme: 0, stats: noStats }],
  [
    '{"stats":{"totalSessions":2,"dailySessions":{"2024-03-09":2.5,"2024-03-10":"1"}}}',
    { minutes: 25, stats: { totalSessions: 2, totalMinutes: 0, dailySessions: { '2024-03-09': 2 } } },
  ],
])('the settings %s are brought into range', (text, settings) => expect(Settings.decode(text)).toMatchObject(settings))

test('settings of another kind are refused', () => {
  for (const text of ['[]', '{"minutes":"25"}', '{"stats":{"totalMinutes":"9"}}']) {
    expect(() => Settings.decode(text)).toThrow()
  }
})

test('thirty flips are kept, and odd ones among them are read as far as they go', () => {
  const stored = [{ front: true, time: '2024-03-05T08:09:10.000' }, 7, { front: 'true', time: 'gestern' }]
  const flips = CoinFlips.decode(JSON.stringify([...stored, ...Array(40).fill(stored[0])]))
  expect(flips).toHaveLength(30)
  expect(flips[1]).toMatchObject({ front: false, time: expect.stringMatching(/^\d{4}-/) })
  expect(flips.slice(0, 1).map(CoinFlips.timeOfDay)).toEqual(['08:09:10'])
  expect(CoinFlips.put(flips, { front: false, time: '' })).toHaveLength(30)
  expect(CoinFlips.count(flips.slice(0, 3))).toEqual({ front: 2, back: 1, frontShare: 67 })
  expect(CoinFlips.count([]).frontShare).toBe(0)
})
