import { expect, test } from 'vitest'
import type { DrawnRule } from './drawn_lines'
import { gridsOfRowLines } from './row_lines'

const [xs, lines] = [
  [0, 30, 150, 200],
  [40, 60, 80],
]
const rules = lines.flatMap((at) =>
  xs.slice(1).map((to, column): DrawnRule => {
    return { isLevel: true, at, from: xs[column] ?? 0, to, thickness: 1, colour: '000000' }
  }),
)
const ground = (left: number, top: number, right: number, bottom: number) => ({
  left,
  top,
  right,
  bottom,
  colour: 'eeeeee',
})
const titles = xs.slice(1).map((right, column) => ground(xs[column] ?? 0, 0, right, 20))

const word = (x: number) => ({ text: '灯光与安装', x, y: 35, width: 50, size: 10, font: '' })

test('the pieces of the lines below rows tell the columns, also of the titles, but not of a row with one text on one ground', () => {
  const drawn = { rules, grounds: [...titles, ground(0, 20, 200, 40)] }
  const [grid] = gridsOfRowLines(drawn, [word(5)])
  expect(grid?.ys).toEqual([0, 20, ...lines])
  expect(grid?.cells.map(({ columns }) => columns)).toEqual([1, 1, 1, 3, 1, 1, 1, 1, 1, 1])
  expect(gridsOfRowLines(drawn, [word(5), word(150)])).toEqual([])
})
