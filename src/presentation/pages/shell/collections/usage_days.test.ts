import { expect, test } from 'vitest'
import { parseDateTime } from '@/core/dates'
import { groupByDay, usageRanges } from './usage_days'

const at = (text: string) => parseDateTime(text) ?? new Date(Number.NaN)

test.each([
  ['2024-03-04T09:00', '2024-03-04T00:00', ['全部', '今天', '本周', '本月']],
  ['2024-03-04T00:05', '2024-03-03T23:59', ['全部', '本周', '本月']],
  ['2024-03-04T09:00', '2024-02-27T00:00', ['全部', '本周']],
  ['2024-03-04T09:00', '2024-02-26T23:59', ['全部']],
  ['2024-03-31T09:00', '2024-03-01T00:00', ['全部', '本月']],
  ['2024-03-04T09:00', '2023-03-04T09:00', ['全部']],
])('at %s a use of %s is listed under %j', (now, usedAt, labels) => {
  const ranges = usageRanges.filter((range) => range.includes(at(usedAt), at(now)))
  expect(ranges.map(({ label }) => label)).toEqual(labels)
})

test('uses are grouped by calendar day, also those of the same date in another year', () => {
  const times = ['2024-03-01T00:10', '2024-02-29T23:50', '2024-02-29T08:00', '2024-02-05T08:00', '2023-02-05T08:00']
  const days = groupByDay(
    times.map((time) => ({ usedAt: at(time) })),
    at('2024-03-01T12:00'),
  )
  expect(days.map(({ label, usages }) => [label, usages.length])).toEqual([
    ['今天', 1],
    ['昨天', 2],
    ['2月5日', 1],
    ['2月5日', 1],
  ])
})
