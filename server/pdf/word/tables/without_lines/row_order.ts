import { grouped } from '@/core/grouped'
import type { Piece } from './pieces'

/**
 * Spreadsheets write some cells last: those with several lines, or with Chinese and other characters. Puts them into their
 * rows, if most of them stand between others there. The next column of a page doesn't.
 */
export function inRowOrder(all: readonly Piece[]): readonly Piece[] {
  const end = endOfRows(all)
  const levels = grouped(all.slice(0, end), ({ y }) => Math.round(y))
  const rowOf = ({ y }: Piece) =>
    [-1, 0, 1].flatMap((step) => levels.get(Math.round(y) + step) ?? []).sort((one, other) => one.left - other.left)
  const rows = new Map(all.slice(end).map((piece) => [piece, rowOf(piece)]))
  const level = [...rows].filter(([, row]) => row.length > 0)
  const between = level.filter(([piece, row]) => row.some(({ left }) => left > piece.right))
  if (between.length === 0 || between.length < level.length / 2) return all
  const places = new Map<Piece, number>()
  for (const cell of cellsOf(rows)) {
    const row = cell.flatMap((piece) => rows.get(piece) ?? [])
    const [next, last] = [row.find(({ left }) => left > (cell[0]?.left ?? 0)), row.at(-1)]
    const place = next ? next.order - 0.5 : last ? last.order + 0.5 : all.length
    for (const piece of cell) places.set(piece, place)
  }
  const placeOf = (piece: Piece) => places.get(piece) ?? piece.order
  return all.toSorted((one, other) => placeOf(one) - placeOf(other)).map((piece, order) => ({ ...piece, order }))
}

/** Where the lowest row has been written. */
function endOfRows(all: readonly Piece[]): number {
  const bottom = all.reduce((lowest, { y }) => Math.max(lowest, y), 0)
  const last = all.findIndex(({ y, size }) => y > bottom - 0.3 * size)
  const end = all.findIndex(
    ({ y, size, left }, at) => at > last && (y < bottom - size || left < (all[at - 1]?.left ?? 0)),
  )
  return end < 0 ? all.length : end
}

/** Lines below each other are one cell, unless each has a row of its own. */
function cellsOf(rows: ReadonlyMap<Piece, readonly Piece[]>): Piece[][] {
  const cells: Piece[][] = []
  const isInRow = (piece: Piece) => rows.get(piece)?.length !== 0
  for (const next of rows.keys()) {
    const cell = cells.at(-1)
    const last = cell?.at(-1)
    const isBelow = last && next.y > last.y && next.y < last.y + 1.8 * next.size && next.left < last.right
    if (cell && isBelow && !(cell.some(isInRow) && isInRow(next))) cell.push(next)
    else cells.push([next])
  }
  return cells
}
