import { expect, test } from 'vitest'
import { timeLeftMeter } from './time_left'

/** What is said in turn of work with parts of different speed, each with its share and seconds. */
function told(...parts: [share: number, seconds: number][]): string[] {
  const tell = timeLeftMeter()
  const said: string[] = []
  let [before, passed] = [0, 0]
  for (const [share, seconds] of parts) {
    for (let second = 0; second < seconds; second += 0.5) {
      const text = tell({ done: before + (share * second) / seconds, seconds: passed + second })
      if (text && text !== said.at(-1)) said.push(text)
    }
    before += share
    passed += seconds
  }
  return said
}

test.each([
  ['short work', [[1, 12]], []],
  ['steady work', [[1, 170]], ['不到 3 分钟', '不到 2 分钟', '不到 1 分钟']],
  [
    'long work',
    [[1, 4500]],
    [
      '不到 1 小时 20 分钟',
      '不到 1 小时 10 分钟',
      ...[60, 55, 50, 45, 40, 35, 30, 25, 20].map((m) => (m === 60 ? '不到 1 小时' : `不到 ${m} 分钟`)),
      ...Array.from({ length: 15 }, (_, at) => `不到 ${15 - at} 分钟`),
    ],
  ],
  [
    'work that gets slower',
    [
      [0.5, 30],
      [0.5, 300],
    ],
    [1, 2, 3, 4, 3, 2, 1].map((minutes) => `不到 ${minutes} 分钟`),
  ],
] as [string, [number, number][], string[]][])('the time that is left of %s', (_, parts, expected) => {
  expect(told(...parts)).toEqual(expected)
})
