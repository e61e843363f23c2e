import { grouped } from '@/core/grouped'
import type { Words } from '../words'
import { type Cell, type Grid, stepOf } from './cells'

/** Titles often have no lines between them: a cell over several columns, with a text of its own in each, is several. */
export function withUnlinedColumns(grid: Grid, all: readonly Words[]): readonly [grid: Grid, words: readonly Words[]] {
  const wide = new Set(grid.cells.filter(({ columns }) => columns > 1))
  const texts = grouped(
    all.filter(({ cell, text }) => cell && wide.has(cell) && text.trim()),
    ({ cell }) => cell,
  )
  const parts = new Map(
    [...wide].map((cell) => [cell, partsOf(cell, startsIn(cell, texts.get(cell) ?? [], grid.xs), grid.xs)]),
  )
  const words = all.map((next) => {
    const cells = next.cell && parts.get(next.cell)
    return cells ? { ...next, cell: cells.findLast(({ left }) => left <= next.x + 1) ?? cells[0] } : next
  })
  return [{ ...grid, cells: grid.cells.flatMap((cell) => parts.get(cell) ?? [cell]) }, words]
}

/** The columns in which the texts of a cell begin, if no text reaches into the next one. */
function startsIn(cell: Cell, texts: readonly Words[], xs: readonly number[]): number[] {
  const isBeside = (one: Words, other: Words) =>
    Math.abs(one.y - other.y) < one.size / 2 && other.x > one.x + one.width + 1.5 * one.size
  const areTwo = (one: Words, other: Words) => isBeside(one, other) && stepOf(xs, one.x + 1) === stepOf(xs, other.x + 1)
  // What has more columns than its table is a table of its own.
  if (texts.length < 200 && texts.some((one) => texts.some((other) => areTwo(one, other)))) return [cell.column]
  const starts = new Set<number>()
  let [end, last] = [Number.NEGATIVE_INFINITY, -1]
  for (const { x, width, size, down, up } of texts.toSorted((a, b) => a.x - b.x)) {
    const [column, until] = [stepOf(xs, x + 1), stepOf(xs, x + width - 1)]
    const isApart = x > end + size
    if ((down ?? up) !== undefined || column !== until || (column !== last && !isApart)) return [cell.column]
    starts.add(column)
    ;[end, last] = [Math.max(end, x + width), column]
  }
  return starts.size > 1 ? [...starts] : [cell.column]
}

function partsOf(cell: Cell, starts: readonly number[], xs: readonly number[]): Cell[] {
  return starts.map((start, at) => {
    const column = at === 0 ? cell.column : start
    const end = starts[at + 1] ?? cell.column + cell.columns
    return { ...cell, column, columns: end - column, left: xs[column] ?? cell.left, right: xs[end] ?? cell.right }
  })
}
