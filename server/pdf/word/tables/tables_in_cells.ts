import { grouped } from '@/core/grouped'
import { placeOf } from '../panels/places'
import { hasThreeCells } from '../paragraphs/lines'
import { linesFromAbove } from '../paragraphs/lines_of_words'
import type { Words } from '../words'
import { looksOf } from './cell_looks'
import { type Cell, type Grid, stepOf } from './cells'
import type { Drawn } from './drawn_lines'
import { type Table, withInner } from './table'
import { withUnlinedTables } from './without_lines/find_tables'

/** The goods of an invoice may stand in one large cell, as a table without lines. */
export function withTablesInCells(all: readonly Words[], tables: readonly Table[], drawn: Drawn): readonly Words[] {
  const texts = grouped(all, ({ cell }) => cell)
  let words = all
  for (const table of withInner(tables)) {
    for (const home of table.cells) {
      const own = texts.get(home) ?? []
      if (own.length < 9 || linesFromAbove(own).filter(hasThreeCells).length < 3) continue
      const free = own.map((part) => ({ ...part, cell: undefined }))
      const found = withUnlinedTables(free, { ...drawn, rules: [], grounds: [] })
      const [grid] = found.grids
      if (!grid || found.grids.length > 1) continue
      const [whole, inRows] = withLastRows(grid, found.words, home)
      const first = words.findIndex(({ cell }) => cell === home)
      const others = words.filter(({ cell }) => cell !== home)
      words = others.toSpliced(first, 0, ...inRows.map((part) => ({ ...part, cell: part.cell ?? home })))
      table.inner.push({ ...whole, home, looks: looksOf(whole, { ...drawn, rules: [] }), inner: [] })
    }
  }
  return words
}

/** Sums stand further down, at the end of the cell. */
function withLastRows(grid: Grid, all: readonly Words[], home: Cell): readonly [Grid, readonly Words[]] {
  // A cell has some room beside its table.
  const end = Math.min(home.right - 1, placeOf(all.filter(({ cell }) => cell)).right + 2)
  const xs = grid.xs.map((x) => Math.max(home.left, Math.min(end, x)))
  const cells = [...grid.cells]
  const ys = [...grid.ys]
  const cellOf = new Map<Words, Cell>()
  const columnOf = columnFinder(xs, all)
  for (const line of linesFromAbove(all.filter(({ cell, y }) => !cell && y > grid.bottom))) {
    const [row, top, bottom] = [ys.length - 1, ys.at(-1) ?? 0, Math.min(home.bottom, line.y + 0.4 * line.size)]
    const added = xs.slice(1).map((right, column): Cell => {
      return { column, row, columns: 1, rows: 1, isOpen: false, left: xs[column] ?? 0, right, top, bottom }
    })
    for (const part of line.words) cellOf.set(part, added[columnOf(part)] ?? home)
    cells.push(...added)
    ys.push(bottom)
  }
  const words = all.map((part) => (cellOf.has(part) ? { ...part, cell: cellOf.get(part) } : part))
  const [left, right] = [xs[0] ?? home.left, xs.at(-1) ?? home.right]
  return [{ ...grid, xs, ys, cells, left, right, bottom: ys.at(-1) ?? grid.bottom }, words]
}

/** Sums are longer than the amounts above them: they belong to the column whose texts they stand below. */
function columnFinder(xs: readonly number[], all: readonly Words[]): (words: Words) => number {
  const texts = grouped(
    all.filter(({ cell }) => cell?.columns === 1),
    ({ cell }) => cell?.column ?? 0,
  )
  const spans = [...texts].map(([column, own]) => ({ column, ...placeOf(own) }))
  return ({ x, width }) => {
    return spans.find(({ left, right }) => x < right && x + width > left)?.column ?? stepOf(xs, x + 1)
  }
}
