import type { Words } from '../words'
import { type Cell, type Grid, grouped } from './cells'

/**
 * Many tables have lines only below their titles: texts that stand level in all columns are rows of their own. Programs
 * write these one after the other, but a wrapped text as a whole.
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
    return cells.some((cell) => wrapped.has(cell)) ? [] : bordersIn(cells.map((cell) => linesOf(texts.get(cell) ?? [])))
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

interface Line {
  readonly y: number
  readonly size: number
  readonly left: number
  readonly right: number
}

function linesOf(all: readonly Words[]): Line[] {
  const lines: Line[] = []
  for (const { x, y, width, size } of all.toSorted((a, b) => a.y - b.y)) {
    const last = lines.at(-1)
    if (last && y - last.y < size / 2) {
      lines[lines.length - 1] = { ...last, left: Math.min(last.left, x), right: Math.max(last.right, x + width) }
    } else lines.push({ y, size, left: x, right: x + width })
  }
  return lines
}

/** Where rows begin in cells that stand beside each other. */
function bordersIn(cells: readonly (readonly Line[])[]): number[] {
  const longest = cells.reduce((most: readonly Line[], lines) => (lines.length > most.length ? lines : most), [])
  const whole = cells.filter((lines) => lines.length === longest.length)
  const areLevel = cells.every((lines) =>
    lines.every((line) => longest.some(({ y, size }) => Math.abs(y - line.y) < 0.3 * size)),
  )
  if (whole.length < 2 || !areLevel) return []
  return longest.slice(1).map((line, at) => ((longest[at]?.y ?? 0) + line.y) / 2 - 0.3 * line.size)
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
