import { expect, test } from 'vitest'
import { dividersOf } from '../drawings/dividers'
import type { DrawnRule } from './drawn_lines'
import { withTables } from './tables'

const line = (isLevel: boolean, at: number, from: number, to: number): DrawnRule => {
  return { isLevel, at, from, to, thickness: 1, colour: '000000' }
}
const word = (text: string, x: number, y: number) => ({ text, x, y, width: 10 * text.length, size: 10, font: '' })
const cells = [100, 120, 140].map((at) => line(true, at, 50, 250))
const sides = [50, 150, 250].map((at) => line(false, at, 100, 140))
const words = [word('血常规', 50, 90), ...[60, 160].flatMap((x) => [word('结果', x, 114), word('单位', x, 134)])]

test.each([
  ['the line under a heading right above a table parts the page', line(true, 96, 50, 250), 1],
  ['the outer one of a double line is the table’s', line(true, 99, 50, 250), 0],
])('%s', (_, above, count) => {
  const drawn = { rules: [above, ...cells, ...sides], grounds: [], others: [], rounded: [] }
  const { tables } = withTables(words, drawn)
  expect(tables.map(({ cells }) => cells.length)).toEqual([4])
  expect(dividersOf(words, tables, drawn, 500)).toHaveLength(count)
})
