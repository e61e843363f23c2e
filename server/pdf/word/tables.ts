import { type Box, type Drawn, isWithin } from './drawn_lines'
import { type Cell, type Grid, gridsOf } from './grids'
import { withUnlinedRows } from './unlined_rows'
import type { Words } from './words'

export interface Table extends Grid {
  /** The colours of the grounds on which cells stand. */
  readonly grounds: ReadonlyMap<Cell, string>
}

interface PageWithTables {
  readonly words: readonly Words[]
  readonly tables: readonly Table[]
}

/** Finds the tables of a page, and tells its words in which of their cells they stand. */
export function withTables(all: readonly Words[], drawn: Drawn): PageWithTables {
  let words = all
  const tables: Table[] = []
  // The largest first: what stands within a cell belongs to it.
  for (const grid of gridsOf(drawn.rules).sort((a, b) => areaOf(b) - areaOf(a))) {
    if (tables.some((table) => isWithin(grid, table, 1)) || isDrawing(grid, drawn)) continue
    const placed = inCells(words, grid)
    if (!placed) continue
    const [whole, inRows] = withUnlinedRows(grid, placed)
    words = inRows
    tables.push({ ...whole, grounds: groundsOf(whole, drawn) })
  }
  return { words, tables }
}

function areaOf({ left, top, right, bottom }: Box): number {
  return (right - left) * (bottom - top)
}

/** What is narrower is a part of a text or diagram, as are narrow rows that stand alone. */
const [leastWidth, leastWidthOfRow] = [60, 150]

/**
 * The boxes of diagrams leave much room between them. Plots may have a grid, but their curves cross it: a slanted line in
 * the first cell of a timetable doesn't.
 */
function isDrawing(grid: Grid, { others }: Drawn): boolean {
  const open = grid.cells.filter(({ isOpen }) => isOpen)
  const room = open.reduce((sum, cell) => sum + areaOf(cell), 0)
  // One may be the empty corner before the titles.
  if (
    room > (open.length > 1 ? 0.1 : 0.3) * areaOf(grid) ||
    grid.right - grid.left < (grid.ys.length > 2 ? leastWidth : leastWidthOfRow)
  )
    return true
  const inside = others.filter((box) => isWithin(box, grid, 1))
  return inside.filter((box) => !grid.cells.some((cell) => isWithin(box, cell, 2))).length > 2
}

/** The words with their cells, unless these are too few for a table, or don't keep to its lines. */
function inCells(all: readonly Words[], grid: Grid): Words[] | undefined {
  let crossing = 0
  const filled = new Set<Cell>()
  const words = all.flatMap((words) => {
    if (words.angle || words.cell || !words.text.trim()) return [words]
    const pieces = cutAtLines(words, grid)
    if (!pieces || isCut(words, grid)) crossing++
    return (pieces ?? [words]).map((piece) => {
      const cell = cellOf(piece, grid)
      if (cell && piece.text.trim()) filled.add(cell)
      return cell ? { ...piece, cell } : piece
    })
  })
  const count = words.filter(({ cell }) => cell && filled.has(cell)).length
  return crossing <= 0.2 * count && isFilled(grid, filled) ? words : undefined
}

/** An empty form has at least a first row or column of titles. */
function isFilled({ cells }: Grid, filled: ReadonlySet<Cell>): boolean {
  const isTitled = (place: (cell: Cell) => number) => {
    const lines = [...new Set(cells.map(place))].sort((a, b) => a - b)
    const titles = lines.map((at) => cells.filter((cell) => place(cell) === at)).find((line) => line.length > 1)
    return titles?.every((cell) => filled.has(cell)) === true
  }
  return (
    filled.size > 1 &&
    (filled.size >= cells.length / 3 || isTitled(({ row }) => row) || isTitled(({ column }) => column))
  )
}

/** Whether a level line goes through the words. */
function isCut(words: Words, grid: Grid): boolean {
  const cell = words.down === undefined && cellOf(words, grid)
  return (
    cell !== undefined &&
    cell !== false &&
    (words.y - 0.45 * words.size < cell.top || words.y - 0.25 * words.size > cell.bottom)
  )
}

function cellOf({ x, y, width, size, down }: Words, { cells }: Grid): Cell | undefined {
  // Long texts run over into the next cells: their first character tells where they belong.
  const [across, along] = down === undefined ? [x + Math.min(width, size) / 2, y - 0.35 * size] : [x, y + down / 2]
  return cells.find(
    ({ left, top, right, bottom }) => across >= left && across < right && along >= top && along < bottom,
  )
}

const wide = /[\u2e80-\uffe6]/

/** The reader joins what stands close to each other, also over the line between two cells. */
function cutAtLines(words: Words, grid: Grid): Words[] | undefined {
  const { x, width, size, text } = words
  const cell = cellOf(words, grid)
  if (!cell || words.down !== undefined || x + width < cell.right + 0.3 * size) return [words]
  const weights = [...text].map((character) => (wide.test(character) ? 2 : 1))
  const whole = weights.reduce((sum, weight) => sum + weight, 0)
  let [passed, best, nearestGap] = [0, -1, 1.5 * size]
  for (const [at, character] of [...text].entries()) {
    const gap = Math.abs(x + (width * (passed + 0.5)) / whole - cell.right)
    if (character === ' ' && gap < nearestGap) [best, nearestGap] = [at, gap]
    passed += weights[at] ?? 1
  }
  if (best < 1) return undefined
  const characters = [...text]
  const first = weights.slice(0, best).reduce((sum, weight) => sum + weight, 0)
  const [end, start] = [x + (width * first) / whole, Math.max(cell.right + 0.1, x + (width * (first + 1)) / whole)]
  const rest = { ...words, text: characters.slice(best + 1).join(''), x: start, width: Math.max(1, x + width - start) }
  const others = cutAtLines(rest, grid)
  return (
    others && [{ ...words, text: characters.slice(0, best).join(''), width: Math.min(end, cell.right) - x }, ...others]
  )
}

/** The last ground that covers a cell is seen. Dark ones are left out, as the texts on them become black. */
function groundsOf({ cells }: Grid, { grounds }: Drawn): ReadonlyMap<Cell, string> {
  return new Map(
    cells.flatMap((cell) => {
      const colour = grounds.findLast((ground) => isWithin(cell, ground, 2))?.colour.slice(1)
      const isLight = colour && [0, 2, 4].every((at) => Number.parseInt(colour.slice(at, at + 2), 16) > 140)
      return isLight && colour !== 'ffffff' ? [[cell, colour] as const] : []
    }),
  )
}
