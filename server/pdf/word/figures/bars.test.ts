import { expect, test } from 'vitest'
import { barsIn } from './bars'

const bars = (...heights: number[]) =>
  heights.map((height, at) => ({ left: 30 * at, right: 30 * at + 20, top: 100 - height, bottom: 100 }))

test.each([
  ['bars of a chart', [20, 50, 35], 1],
  ['cells of a timetable, some of two rows', [20, 40, 20, 20, 40], 0],
])('tells %s', (_, heights, count) => {
  expect(barsIn(bars(...heights))).toHaveLength(count)
})
