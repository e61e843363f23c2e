import type { Words } from '../../words'
import type { Cell, Grid } from '../cells'
import type { Drawn } from '../drawn_lines'
import { type Block, cellsOfText, piecesIn, type Row, rowsOf } from './blocks'
import { bordersOfColumns, bordersOfRows, stripesIn } from './borders'
import { type Column, spanOf, wholeTexts } from './columns'
import type { Piece } from './pieces'

export interface UnlinedTable {
  readonly grid: Grid
  readonly cellOf: ReadonlyMap<Words, Cell>
}

/** Puts the texts of a table without lines into cells, unless many would have to share one: then these are no columns. */
export function tableOfTexts(
  all: readonly Piece[],
  columns: readonly Column[],
  drawn: Drawn,
): UnlinedTable | undefined {
  const texts = wholeTexts(all, columns)
  const blocks = cellsOfText(texts, columns)
  const [rows, places] = placesOf(blocks, columns)
  const size = all[0]?.size ?? 0
  const [top, bottom] = [(rows[0]?.top ?? 0) - 2 * size, (rows.at(-1)?.bottom ?? 0) + 1.5 * size]
  const [first, last] = [columns[0]?.left ?? 0, columns.at(-1)?.right ?? 0]
  const stripes = stripesIn(drawn, size).filter((stripe) => {
    return stripe.bottom > top && stripe.top < bottom && stripe.left < last && stripe.right > first
  })
  const xs = bordersOfColumns(columns, texts, stripes, size)
  const ys = bordersOfRows(rows, stripes, size)
  const { add, at, cells } = emptyGrid(xs, ys)
  const cellOf = new Map<Words, Cell>()
  let shared = all.length - texts.length
  for (const { block, row, down } of places) {
    const spans = block.pieces.map((piece) => spanOf(piece, columns))
    const [first, last] = [Math.min(...spans.map(([start]) => start)), Math.max(...spans.map(([, end]) => end))]
    const taken = at(first, row)
    if (taken) shared++
    const cell = taken ?? add(first, row, last - first + 1, down) ?? add(first, row, 1, 1)
    if (!cell) continue
    for (const { words } of block.pieces) for (const part of words) cellOf.set(part, cell)
  }
  if (shared > 0.1 * places.length) return undefined
  for (const [row] of rows.entries()) for (const [column] of columns.entries()) add(column, row, 1, 1)
  const [left = 0, right = 0] = [xs[0], xs.at(-1)]
  return { grid: { xs, ys, cells: cells(), left, right, top: ys[0] ?? 0, bottom: ys.at(-1) ?? 0 }, cellOf }
}

/** A grid that gets its cells one after the other, where there is room for them. */
function emptyGrid(xs: readonly number[], ys: readonly number[]) {
  const fields = new Map<string, Cell>()
  const at = (column: number, row: number) => fields.get(`${column} ${row}`)
  const add = (column: number, row: number, columns: number, rows: number): Cell | undefined => {
    const [right, bottom] = [column + columns, row + rows]
    const places = Array.from({ length: columns * rows }, (_, place) => {
      return [column + (place % columns), row + Math.floor(place / columns)] as const
    })
    if (places.some((place) => at(...place))) return undefined
    const cell: Cell = {
      ...{ column, row, columns, rows, isOpen: false },
      ...{ left: xs[column] ?? 0, right: xs[right] ?? 0, top: ys[row] ?? 0, bottom: ys[bottom] ?? 0 },
    }
    for (const place of places) fields.set(place.join(' '), cell)
    return cell
  }
  return { add, at, cells: () => [...new Set(fields.values())] }
}

interface Place {
  readonly block: Block
  readonly row: number
  readonly down: number
}

/** What stands between two rows that follow each other closely, in columns that these leave empty, belongs to both. */
function placesOf(
  blocks: readonly Block[],
  columns: readonly Column[],
): readonly [rows: readonly Row[], places: readonly Place[]] {
  const found = rowsOf(blocks)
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
