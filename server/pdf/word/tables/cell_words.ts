import { cutAtGap, type Gap, type Words } from '../words'
import { type Cell, type CellAt, cellFinder, type Grid } from './cells'

interface FilledGrid {
  /** All words of the page, those in the grid with their cells. */
  readonly words: readonly Words[]
  readonly filled: ReadonlySet<Cell>
  /** How many texts stand in cells, and through how many of these a level line goes. */
  readonly inside: number
  readonly cut: number
}

/** Puts words into the cells where they stand. The grid may lie in a cell of another one, with its words. */
export function fillCells(grid: Grid, all: readonly Words[], home?: Cell): FilledGrid {
  const cellAt = cellFinder(grid)
  const filled = new Set<Cell>()
  let [inside, cut] = [0, 0]
  const words = all.flatMap((words) => {
    if (words.angle || words.cell !== home || !words.text.trim()) return [words]
    return cutAtLines(words, cellAt).map((piece) => {
      const cell = homeOf(piece, cellAt)
      if (!cell) return piece
      if (hasLetter.test(piece.text)) filled.add(cell)
      if (isCut(piece, cell)) cut++
      inside++
      return { ...piece, cell }
    })
  })
  return { words, filled, inside, cut }
}

/** Not only drawings, such as notes of music. */
const hasLetter = /[^\s\ufffc\ufffd]/

/** The middle of the first letter. */
function startOf({ x, y, width, size, down, up }: Words): readonly [x: number, y: number] {
  if (down !== undefined) return [x, y + Math.min(down, size) / 2]
  if (up !== undefined) return [x - 0.35 * size, y - Math.min(up, size) / 2]
  return [x + Math.min(width, size) / 2, y - 0.35 * size]
}

/**
 * Long texts of spreadsheets run over into the next cells: they belong where they are aligned, to the left, to the right
 * or in the middle.
 */
function homeOf(words: Words, cellAt: CellAt): Cell | undefined {
  const { x, width, size } = words
  const [start, height] = startOf(words)
  const cell = cellAt(start, height)
  if (!cell || isTurned(words) || x + width < cell.right + 0.3 * size) return cell
  const isHome = (cell: Cell | undefined, room: number) =>
    cell && cell.right - cell.left > 2 * size && room > -1 && room < 0.6 * size
  if (isHome(cell, x - cell.left)) return cell
  const [last, middle] = [width - 1, width / 2].map((step) => cellAt(x + step, height))
  if (last && isHome(last, last.right - x - width)) return last
  if (middle && isHome(middle, Math.abs(x + width / 2 - (middle.left + middle.right) / 2))) return middle
  return cell
}

function isTurned({ down, up }: Words): boolean {
  return down !== undefined || up !== undefined
}

function isCut(words: Words, { top, bottom }: Cell): boolean {
  return !isTurned(words) && (words.y - 0.45 * words.size < top || words.y - 0.25 * words.size > bottom)
}

/** The reader joins what stands close to each other, also over the line between two cells. */
function cutAtLines(words: Words, cellAt: CellAt): readonly Words[] {
  const [start, height] = startOf(words)
  let cell = isTurned(words) ? undefined : cellAt(start, height)
  while (cell && words.x + words.width >= cell.right + 0.3 * words.size) {
    const parts = cutAt(words, cell.right)
    if (parts) return [parts[0], ...cutAtLines(parts[1], cellAt)]
    cell = cellAt(cell.right + 1, height)
  }
  return [words]
}

/** Both sides of a line, if there is a gap. */
function cutAt(words: Words, line: number): readonly [Words, Words] | undefined {
  const distanceTo = ({ from, to }: Gap) => Math.max(from - line, line - to)
  const gap = words.gaps?.toSorted((a, b) => distanceTo(a) - distanceTo(b))[0]
  return gap && distanceTo(gap) < 0.5 * words.size ? cutAtGap(words, gap) : undefined
}
