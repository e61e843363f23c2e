import { expect, test } from 'vitest'
import { looksOf } from './cell_looks'
import type { Cell } from './cells'

const cell = (column: number, row: number, rows = 1): Cell => ({
  ...{ column, row, columns: 1, rows, isOpen: false },
  ...{ left: 100 * column, right: 100 * column + 100, top: 20 * row, bottom: 20 * (row + rows) },
})

test('a cell has the colour that is painted last on most of it, in however many parts', () => {
  const cells = [cell(0, 0, 2), cell(1, 0), cell(1, 1)]
  const grid = { left: 0, top: 0, right: 200, bottom: 40, xs: [0, 100, 200], ys: [0, 20, 40], cells }
  const grounds = [
    // Columns found by their texts needn't end where their grounds do.
    { left: 0, top: 0, right: 140, bottom: 20, colour: 'ddeeff' },
    { left: 140, top: 0, right: 200, bottom: 20, colour: 'ddeeff' },
    { left: 0, top: 20, right: 100, bottom: 40, colour: 'ddeeff' },
    { left: 100, top: 20, right: 200, bottom: 40, colour: 'ff0000' },
    { left: 101, top: 21, right: 199, bottom: 39, colour: 'ffffff' },
  ]
  const looks = looksOf(grid, { rules: [], grounds, others: [], rounded: [] })
  expect(cells.map((one) => looks.get(one)?.ground)).toEqual(['ddeeff', 'ddeeff', undefined])
})
