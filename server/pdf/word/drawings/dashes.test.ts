import { expect, test } from 'vitest'
import type { Shape } from '../figures/shapes'
import type { Drawn, DrawnRule } from '../tables/drawn_lines'
import { withLeaders } from '../texts/leaders'
import { withDashes } from './dashes'

const word = (text: string, x: number, y: number) => ({ text, x, y, width: 10 * text.length, size: 10, font: '' })
const empty: Drawn = { rules: [], grounds: [], others: [], rounded: [] }
const dots = (top: number, from: number, count: number, step = 1.5): Shape[] =>
  Array.from({ length: count }, (_, at) => {
    const left = from + step * at
    const box = { left, top, right: left + 0.75, bottom: top + 0.75 }
    return { ...box, isPlain: true, isFilled: true, colour: '#aa7755', path: at }
  })

test('a line that is drawn dot by dot is one, and leads from a dish to its price as typed dots do', () => {
  const drawn = withDashes(empty, [...dots(99, 70, 100), ...dots(130, 50, 200), ...dots(200, 50, 20, 9)])
  const other = withDashes(empty, dots(159, 70, 100)).rules
  expect(drawn.rules.map(({ from, to, isDashed }) => [from, Math.round(to), isDashed])).toEqual([
    [70, 219, true],
    [50, 349, true],
  ])
  const page = withLeaders({ words: [word('鱼头', 45, 100), word('98元', 222, 100), word('评论', 50, 125)], drawn })
  const seasonal = [word('醋鱼', 45, 160), word('时价', 222, 160)]
  const both = withLeaders({
    words: [...page.words, ...seasonal],
    drawn: { ...drawn, rules: [...drawn.rules, ...other] },
  })
  expect([both.words.length, both.drawn.rules.length]).toEqual([7, 1])
  expect(page.words.map(({ text }) => text.replace(/\.{20,}/, '…'))).toEqual(['鱼头', '…', '98元', '评论'])
  expect(page.drawn.rules).toHaveLength(1)
})

test('the dashed line under a row of a table, which has a gap at each cell, is one', () => {
  const side = { isLevel: true, at: 100, thickness: 0.5, colour: 'bbbbbb', isDashed: true }
  const rules: DrawnRule[] = [
    { ...side, from: 101, to: 200 },
    { ...side, from: 0, to: 100 },
    { ...side, from: 0, to: 100, at: 120 },
  ]
  expect(withDashes({ ...empty, rules }, []).rules.map(({ from, to }) => [from, to])).toEqual([
    [0, 200],
    [0, 100],
  ])
})

test('the dashed sides of a box with round corners meet', () => {
  const side = { thickness: 1, colour: 'bb3322', isDashed: true }
  const rules: DrawnRule[] = [
    ...[100, 180].map((at) => ({ ...side, isLevel: true, at, from: 50, to: 290 })),
    ...[40, 300].map((at) => ({ ...side, isLevel: false, at, from: 110, to: 170 })),
  ]
  expect(withDashes({ ...empty, rules }, []).rules.map(({ at, from, to }) => [at, from, to])).toEqual([
    [40, 100, 180],
    [100, 40, 300],
    [180, 40, 300],
    [300, 100, 180],
  ])
})
