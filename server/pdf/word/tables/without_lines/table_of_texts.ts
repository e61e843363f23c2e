import type { Words } from '../../words'
import type { Cell, Grid } from '../cells'
import type { Rule } from '../drawn_lines'
import { type Block, cellsOfText, piecesIn, type Row, rowsOf } from './blocks'
import { type Column, spanOf } from './columns'
import type { Piece } from './pieces'

export interface UnlinedTable {
  readonly grid: Grid
  readonly cellOf: ReadonlyMap<Words, Cell>
}

/** Puts the texts of a table without lines into cells. */
export function unlinedTable(all: readonly Piece[], columns: readonly Column[], rules: readonly Rule[]): UnlinedTable {
  const blocks = cellsOfText(
    all.toSorted((a, b) => a.order - b.order),
    columns,
  )
  const [rows, places] = placesOf(rowsOf(blocks), columns)
  const size = all[0]?.size ?? 0
  // The room behind a text is left to it, as other fonts run a little wider.
  const [left, right] = [(columns[0]?.left ?? 0) - 0.2 * size, (columns.at(-1)?.right ?? 0) + size]
  const xs = [left, ...columns.slice(1).map((column) => column.left - 0.2 * size), right]
  const ys = bordersOf(
    rows,
    size,
    rules.flatMap((rule) => (rule.isLevel && rule.from < right && rule.to > left ? [rule.at] : [])),
  )
  const fields = new Map<string, Cell>()
  const fieldsOf = (column: number, row: number, across: number, down: number) =>
    Array.from({ length: across * down }, (_, at) => `${column + (at % across)} ${row + Math.floor(at / across)}`)
  const add = (column: number, row: number, across: number, down: number) => {
    const cell: Cell = {
      ...{ column, row, columns: across, rows: down, isOpen: false },
      ...{ left: xs[column] ?? 0, right: xs[column + across] ?? 0, top: ys[row] ?? 0, bottom: ys[row + down] ?? 0 },
    }
    for (const field of fieldsOf(column, row, across, down)) fields.set(field, cell)
    return cell
  }
  const cellOf = new Map<Words, Cell>()
  for (const { block, row, down } of places) {
    const spans = block.pieces.map((piece) => spanOf(piece, columns))
    const [first, last] = [Math.min(...spans.map(([start]) => start)), Math.max(...spans.map(([, end]) => end))]
    const isFree = fieldsOf(first, row, last - first + 1, down).every((field) => !fields.has(field))
    const cell = isFree
      ? add(first, row, last - first + 1, down)
      : (fields.get(`${first} ${row}`) ?? add(first, row, 1, 1))
    for (const { words } of block.pieces) for (const part of words) cellOf.set(part, cell)
  }
  for (const [row] of rows.entries())
    for (const [column] of columns.entries()) if (!fields.has(`${column} ${row}`)) add(column, row, 1, 1)
  const cells = [...new Set(fields.values())]
  return { grid: { xs, ys, cells, left, right, top: ys[0] ?? 0, bottom: ys.at(-1) ?? 0 }, cellOf }
}

interface Place {
  readonly block: Block
  readonly row: number
  readonly down: number
}

/** What stands between two rows that follow each other closely, in columns that these leave empty, belongs to both. */
function placesOf(
  found: readonly Row[],
  columns: readonly Column[],
): readonly [rows: readonly Row[], places: readonly Place[]] {
  const steps = found.slice(1).map(({ top }, at) => top - (found[at]?.bottom ?? 0))
  const step = steps.toSorted((a, b) => a - b)[Math.floor(0.75 * steps.length)] ?? 0
  const rows: Row[] = []
  const [single, double]: [Place[], Place[]] = [[], []]
  let isBetween = false
  for (const [at, row] of found.entries()) {
    const [before, behind] = [found[at - 1], found[at + 1]]
    const isClose = before !== undefined && behind !== undefined && behind.top - before.bottom < 1.3 * step
    isBetween = !isBetween && isClose && !shareColumn(row, before, columns) && !shareColumn(row, behind, columns)
    if (isBetween) double.push(...row.blocks.map((block) => ({ block, row: rows.length - 1, down: 2 })))
    else single.push(...row.blocks.map((block) => ({ block, row: rows.length, down: 1 })))
    if (!isBetween) rows.push(row)
  }
  return [rows, [...single, ...double]]
}

function shareColumn(row: Row, other: Row, columns: readonly Column[]): boolean {
  const spans = piecesIn(other).map((piece) => spanOf(piece, columns))
  return piecesIn(row).some((piece) => {
    const [first, last] = spanOf(piece, columns)
    return spans.some(([start, end]) => start <= last && end >= first)
  })
}

/** Where the rows begin, and the last one ends: at lines, if there are some, else in the middle between texts. */
function bordersOf(rows: readonly Row[], size: number, lines: readonly number[]): number[] {
  return Array.from({ length: rows.length + 1 }, (_, at) => {
    const [above, below] = [rows[at - 1], rows[at]]
    const top = above ? above.bottom + 0.1 * size : (below?.top ?? 0) - 1.6 * size
    const bottom = below ? below.top - 0.7 * size : (above?.bottom ?? 0) + size
    return (
      lines.find((line) => line > top && line < bottom) ??
      (above && below ? (top + bottom) / 2 : above ? top + 0.3 * size : bottom - 0.3 * size)
    )
  })
}
