/*
 * Compares the time zone calculation with Intl over three centuries, then checks conversions
 * between zones and the copied line of a city against fixed instants.
 */
import { expect, test } from 'vitest'
import { instantInZone, timeInZone } from './time_zones'
import { copyText, readAll } from './world_clock_tools'

test('every city has the offset that the browser knows, from 1900 to 2200', () => {
  const wrong: string[] = []
  // 40 days and one hour in milliseconds; the extra hour moves the time of day on with every
  // sample.
  const step = 40 * 86_400_000 + 3_600_000
  const cities = readAll(new Date()).map(({ city }) => city.zoneId)
  for (const timeZone of cities) {
    const browser = new Intl.DateTimeFormat('en-CA', {
      timeZone,
      dateStyle: 'short',
      timeStyle: 'medium',
      hourCycle: 'h23',
    })
    for (let instant = Date.UTC(1900, 0, 1, 12); instant < Date.UTC(2200, 0); instant += step) {
      const { date, time } = timeInZone(timeZone, new Date(instant))
      // The en-CA format writes "2024-01-15, 04:00:00", and h23 keeps midnight at 00. Mismatches
      // are collected, so one run shows them all.
      if (browser.format(instant) !== `${date}, ${time}`) wrong.push(`${timeZone} ${date} ${time}`)
    }
  }
  expect(wrong).toEqual([])
})

test.each([
  ['2024-01-15T12:00', 'Asia/Shanghai', 'Europe/London', '2024-01-15 04:00:00 GMT 0'],
  ['2024-07-15T12:00', 'Asia/Shanghai', 'Europe/London', '2024-07-15 05:00:00 BST 60'],
  ['2024-03-10T02:30', 'America/New_York', 'UTC', '2024-03-10 07:30:00 UTC 0'], // the clocks skip this hour
  ['2050-07-01T23:00', 'UTC', 'Asia/Kolkata', '2050-07-02 04:30:00 IST 330'],
])('%s in %s, seen from %s, is %s', (shown, from, to, expected) => {
  // The offset is in minutes. The skipped 02:30 in New York is read with the winter offset of five
  // hours, which gives 07:30 UTC.
  const { date, time, abbreviation, offset } = timeInZone(to, instantInZone(from, shown))
  expect(`${date} ${time} ${abbreviation} ${offset}`).toBe(expected)
})

test('a city is copied on one line', () => {
  const lines = readAll(new Date('2026-07-03T11:30:05Z')).map(copyText)
  expect(lines).toHaveLength(19)
  expect(lines[0]).toBe('北京（中国） 2026-07-03 19:30:05 CST UTC+08:00')
  expect(lines[13]).toBe('纽约（美国） 2026-07-03 07:30:05 EDT UTC-04:00')
})
