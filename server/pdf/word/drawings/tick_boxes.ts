import { isIn } from '../boxes'
import type { Drawn } from '../tables/drawn_lines'
import { cutAtGap, type Words } from '../words'
import type { Mark } from './drawn_marks'

const [smallest, largest] = [5, 16]
/** Drawings have more. */
const most = 1000

/** Squares of four lines as large as a letter, which forms have before the answers to tick. Filled ones tell what a colour means. */
export function squaresOf({ rules, grounds }: Drawn): Mark[] {
  const sides = rules.filter(({ from, to }) => to - from > smallest && to - from < largest)
  if (sides.length > most) return []
  const isAt = (a: number, b: number) => Math.abs(a - b) < 1.5
  const levels = sides.filter(({ isLevel }) => isLevel)
  const squares = sides.flatMap((side) => {
    const { isLevel, at: x, from, to } = side
    const size = to - from
    const joins = (y: number) =>
      levels.some((level) => isAt(level.at, y) && isAt(level.from, x) && isAt(level.to, x + size))
    const isClosed = sides.some((other) => !other.isLevel && isAt(other.at, x + size) && isAt(other.from, from))
    return !isLevel && isClosed && joins(from) && joins(to) ? [{ sign: '□', x, y: (from + to) / 2, size }] : []
  })
  // Those that touch each other are a grid to write in.
  const touch = (a: Mark, b: Mark) => a !== b && Math.max(Math.abs(a.x - b.x), Math.abs(a.y - b.y)) < a.size + 2
  const filled = grounds.filter(({ colour, right, left }) => colour !== 'ffffff' && right - left < largest)
  return squares
    .filter((square) => !squares.some((other) => touch(square, other)))
    .map((square) => {
      const { x, y, size } = square
      const box = { left: x, right: x + size, top: y - size / 2, bottom: y + size / 2 }
      const ground = filled.find((other) => isIn(other, box))
      return ground ? { ...square, sign: '■', colour: ground.colour } : square
    })
}

/** Puts each box in front of its text. Squares that are cells of a table hold theirs. */
export function withTickBoxes(all: readonly Words[], boxes: readonly Mark[]): readonly Words[] {
  const words = [...all]
  const ticks = boxes.filter(({ sign }) => sign === '☑')
  for (const box of boxes) {
    const { sign, x, y, size, colour } = box
    if (ticks.some((tick) => tick !== box && tick.x > x - 2 && tick.x < x + size && Math.abs(tick.y - y) < size / 2))
      continue
    const isBeside = (part: Words) => y < part.y + 0.2 * part.size && y > part.y - 0.9 * part.size
    const around = words.findIndex((part) => isBeside(part) && part.x < x && part.x + part.width > x + size)
    const gap = words[around]?.gaps?.find(({ from, to }) => from < x + 1 && to > x + size - 1)
    if (gap) words.splice(around, 1, ...cutAtGap(words[around] as Words, gap))
    const next = words
      .filter((part) => isBeside(part) && part.text.trim() && part.x > x + size / 2)
      .reduce<Words | undefined>((first, part) => (first && first.x < part.x ? first : part), undefined)
    const isFull = words.some((part) => {
      return isBeside(part) && part.text.trim() && part.x < x + size - 1 && part.x + part.width > x + 1
    })
    if (isFull || !next || next.x > x + size + 1.2 * next.size) continue
    if (next.cell && next.cell.right - next.cell.left < largest + 2) continue
    words.splice(words.indexOf(next), 0, {
      ...next,
      text: sign,
      x,
      width: size,
      gaps: [],
      colour: colour ?? next.colour,
    })
  }
  return words
}
