import { middleOf } from '@/core/middle_of'
import type { Words } from '../words'
import type { Cell, Grid } from './cells'

/** In points: no letter is written into smaller ones. */
const leastSide = 10

/** Whether its cells are there to be written in: all alike, and empty or with a character each. A plot has numbers at its sides. */
export function isToWriteIn(grid: Grid, words: readonly Words[]): boolean {
  const { left, top, right, bottom, cells } = grid
  const known = new Set(cells)
  const alike = (sideOf: (cell: Cell) => number) => {
    const sides = cells.map(sideOf)
    const usual = middleOf(sides)
    // The last row may be cut off by the end of the page.
    const others = sides.filter((side) => Math.abs(side - usual) > Math.max(1, 0.05 * usual))
    return usual > leastSide && others.length < 0.2 * sides.length
  }
  const numbersBeside = words.filter(({ text, x, y, width, size }) => {
    const isLevel = y > top - size && y < bottom + size
    const isBeside = isLevel && (x + width > left - 3 * size || x < right + 3 * size) && (x + width < left || x > right)
    const isBelow = x + width > left - size && x < right + size && y > bottom && y < bottom + 3 * size
    return /^[-−]?[\d.]+%?$/.test(text.trim()) && (isBeside || isBelow)
  })
  return (
    cells.length > 3 &&
    cells.every(({ isOpen }) => !isOpen) &&
    alike((cell) => cell.right - cell.left) &&
    alike((cell) => cell.bottom - cell.top) &&
    numbersBeside.length < 3 &&
    words.every((part) => !part.cell || !known.has(part.cell) || isInMiddle(part, part.cell))
  )
}

function isInMiddle({ text, x, y, width, size }: Words, { left, top, right, bottom }: Cell): boolean {
  const [across, down] = [x + width / 2 - (left + right) / 2, y - 0.35 * size - (top + bottom) / 2]
  return text.trim().length < 3 && Math.abs(across) < 0.2 * (right - left) && Math.abs(down) < 0.2 * (bottom - top)
}
