import { expect, test } from 'vitest'
import { draw, group, spin } from './draws'

const names = [...'甲乙丙丁戊己庚辛壬癸']

test('groups differ by one at most, hold everybody, and come again with their seed', () => {
  for (const [by, amount] of [
    ['groups', 3],
    ['size', 4],
  ] as const) {
    const outcome = group({ names, by, amount, seed: 7 })
    expect(outcome).toEqual(group({ names, by, amount, seed: 7 }))
    expect(outcome.headline).toBe('10 人分成 3 组')
    expect(outcome.rows?.map(([label]) => label)).toEqual([
      '第 1 组（4 人）',
      '第 2 组（3 人）',
      '第 3 组（3 人）',
      '随机种子',
    ])
    expect(
      outcome.rows
        ?.slice(0, 3)
        .flatMap(([, members]) => members.split('、'))
        .sort(),
    ).toEqual(names.toSorted())
  }
  expect(() => group({ names, by: 'groups', amount: 11, seed: 1 })).toThrow('组数不能多于人数')
})

test('winners are different people, and the wheel gives everyone a chance', () => {
  const { rows = [] } = draw({ names, winners: 10, seed: 3 })
  expect(new Set(rows.slice(0, 10).map(([, name]) => name)).size).toBe(10)
  expect(() => draw({ names, winners: 11, seed: 3 })).toThrow('抽取人数不能多于名单人数')
  const stops = new Set(Array.from({ length: 200 }, (_, seed) => spin({ options: names, seed }).place))
  expect(stops.size).toBe(10)
  expect(() => spin({ options: ['一'], seed: 1 })).toThrow('转盘需要 2 到 24 个选项')
})
