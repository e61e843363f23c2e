import { grouped } from '@/core/grouped'
import { hasThreeCells, type Line, textOf } from '../paragraphs/lines'
import { linesFromAbove } from '../paragraphs/lines_of_words'
import type { Words } from '../words'
import type { Cell, Grid } from './cells'
import { isCutNumber } from './cut_numbers'

/**
 * Many tables have lines only below their titles: texts that stand level in all columns are rows of their own. Programs
 * write these one after the other, but a wrapped text as a whole. Numbers aren't wrapped: those below each other, as the
 * amounts of an invoice, are rows too.
 */
export function withUnlinedRows(grid: Grid, all: readonly Words[]): readonly [grid: Grid, words: readonly Words[]] {
  const shown = all.filter(({ text }) => text.trim())
  const texts = grouped(shown, ({ cell }) => cell)
  const rows = grouped(
    grid.cells.filter((cell) => cell.rows === 1),
    ({ row }) => row,
  )
  const wrapped = new Set(shown.flatMap((words, at) => (goesOnBelow(shown[at - 1], words) ? [words.cell] : [])))
  const added = grid.ys.slice(0, -1).map((_, row) => {
    const cells = rows.get(row) ?? []
    const lines = cells.map((cell) => linesFromAbove(texts.get(cell) ?? []))
    // What has columns of its own is a table within the cell.
    if (lines.some((all) => all.filter(hasThreeCells).length > 2)) return []
    const amounts = cells.some((cell) => wrapped.has(cell)) ? lines.filter(areAmounts) : undefined
    return bordersIn(lines, amounts)
  })
  if (added.every((borders) => borders.length === 0)) return [grid, all]
  const ys = grid.ys.flatMap((y, row) => [y, ...(added[row] ?? [])])
  const parts = new Map(grid.cells.map((cell) => [cell, partsOf(cell, grid.ys, ys)]))
  const words = all.map((next) => {
    const cells = next.cell && parts.get(next.cell)
    return cells ? { ...next, cell: cells.findLast(({ top }) => top < next.y - 0.3 * next.size) ?? cells[0] } : next
  })
  return [{ ...grid, ys, cells: [...parts.values()].flat() }, words]
}

function goesOnBelow(last: Words | undefined, next: Words): boolean {
  return last?.cell !== undefined && last.cell === next.cell && next.y > last.y + next.size / 2
}

const amount = /^[-+¥￥$€]*\d[\d,]*(\.\d+)?%?$/

function areAmounts(lines: readonly Line[]): boolean {
  return lines.length > 1 && !isCutNumber(lines) && lines.every((line) => amount.test(textOf(line).replaceAll(' ', '')))
}

/** Where rows begin in cells that stand beside each other: with each line, or only where one of some amounts stands. */
function bordersIn(cells: readonly (readonly Line[])[], amounts?: readonly (readonly Line[])[]): number[] {
  const longest = cells.reduce((most: readonly Line[], lines) => (lines.length > most.length ? lines : most), [])
  const whole = cells.filter((lines) => lines.length === longest.length)
  const step = Math.min(...longest.slice(1).map((line, at) => line.y - (longest[at]?.y ?? 0)))
  // Lines of figures may be lower than others.
  const isIn = (lines: readonly Line[], { y, size }: Line) =>
    lines.some((line) => Math.abs(line.y - y) < (amounts ? 0.45 * step : 0.3 * Math.max(size, line.size)))
  const areLevel = cells.every((lines) => lines.every((line) => isIn(longest, line)))
  if (!areLevel || (!amounts && whole.length < 2)) return []
  return longest.flatMap((line, at) => {
    const last = longest[at - 1]
    const isFirst = last && (!amounts || amounts.some((lines) => isIn(lines, line)))
    return isFirst ? [(last.y + line.y) / 2 - 0.3 * line.size] : []
  })
}

/** The cells that one becomes where there are more rows. */
function partsOf(cell: Cell, before: readonly number[], ys: readonly number[]): Cell[] {
  const [row, end] = [cell.row, cell.row + cell.rows].map((at) => ys.indexOf(before[at] ?? 0)) as [number, number]
  if (cell.rows > 1) return [{ ...cell, row, rows: end - row }]
  return ys.slice(row, end).map((top, at) => ({
    ...cell,
    row: row + at,
    top,
    bottom: ys[row + at + 1] ?? cell.bottom,
  }))
}
