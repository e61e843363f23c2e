import { grouped } from '@/core/grouped'
import { middleOf } from '@/core/middle_of'
import { firstIndent, isFixedWidth, isRow, type Line, widthOfFirstWord } from '../paragraphs/lines'
import { linesOf } from '../paragraphs/lines_of_words'
import type { Words } from '../words'
import { roomFor } from './cell_room'
import type { Cell } from './cells'
import { isCutNumber, withWholeNumber } from './cut_numbers'
import { type Direction, directionOf, level } from './turned_cells'

export interface Content {
  /** Turned so that its lines are level. */
  readonly cell: Cell
  readonly lines: readonly Line[]
  readonly direction: Direction
}

export function contentOf(cell: Cell, words: readonly Words[]): Content {
  const direction = directionOf(words)
  const [turned, texts] = level(cell, words, direction)
  return { cell: turned, lines: linesIn(texts), direction }
}

/** From above, and from the left in each line, in whatever order they were drawn. */
function linesIn(words: readonly Words[]): Line[] {
  const rows: [Words, ...Words[]][] = []
  for (const next of words.toSorted((a, b) => a.y - b.y)) {
    const row = rows.at(-1)
    if (row && next.y - row[0].y < Math.max(next.size, row[0].size) / 2) row.push(next)
    else rows.push([next])
  }
  // Accents that were drawn before their letters stay there.
  const isInOrder = (row: readonly Words[]) => row.every(({ x, size }, at) => x > (row[at - 1]?.x ?? 0) - size / 2)
  return linesOf(rows.flatMap((row) => (isInOrder(row) ? row : row.toSorted((a, b) => a.x - b.x))))
}

export interface FullContent extends Content {
  readonly paragraphs: readonly (readonly Line[])[]
  /** What its texts need in Word, and at most. */
  readonly least: number
  readonly most: number
}

export function withParagraphs(content: Content, padding: number): FullContent {
  const paragraphs = paragraphsIn(content.cell, content.lines, padding).map(withWholeNumber)
  const rooms = paragraphs.flat().map(roomFor)
  const isWrapped = paragraphs.some(({ length }) => length > 1)
  const most = Math.max(isWrapped ? content.cell.right - content.cell.left : 0, ...rooms.map(([, most]) => most))
  return { ...content, paragraphs, least: Math.max(0, ...rooms.map(([least]) => least)), most }
}

/** The room that texts have beside them. */
export function roomsOf(contents: readonly Content[]): number[] {
  return contents.flatMap(({ cell, lines }) =>
    lines.map(({ left, right }) => Math.min(left - cell.left, cell.right - right)),
  )
}

export function paddingOf(contents: readonly Content[]): number {
  return Math.max(
    0.5,
    roomsOf(contents).reduce((least, room) => Math.min(least, room), 12),
  )
}

export function needsOf(contents: readonly FullContent[]) {
  return contents.flatMap(({ cell, most, direction }) =>
    direction === 'level' && cell.columns === 1 ? [{ column: cell.column, most }] : [],
  )
}

/** Where the texts of a column begin, end or have their middle together, and what the widest of these may need in Word. */
export interface Flush {
  readonly left?: number
  readonly right?: number
  readonly middle?: number
  readonly most: number
}

/** Where most texts begin at one place and end anywhere, the others do too, however wide they are. Amounts end together. */
export function flushColumnsOf(contents: readonly FullContent[]): ReadonlyMap<number, Flush> {
  const texts = contents.filter(({ lines, direction }) => lines.length > 0 && direction === 'level')
  const columns = [...grouped(texts, ({ cell }) => cell.column)].flatMap(([column, cells]): [number, Flush][] => {
    const lefts = cells.map(({ lines }) => Math.min(...lines.map(({ left }) => left)))
    const rights = cells.map(({ lines }) => Math.max(...lines.map(({ right }) => right)))
    const [left, right] = [middleOf(lefts), middleOf(rights)]
    const atLeft = lefts.filter((place) => Math.abs(place - left) < 1).length
    const atRight = rights.filter((place) => Math.abs(place - right) < 1).length
    const isCentred = cells.every(
      ({ cell }, at) => Math.abs((lefts[at] ?? 0) + (rights[at] ?? 0) - cell.left - cell.right) < 4,
    )
    const middles = lefts.map((place, at) => (place + (rights[at] ?? place)) / 2)
    const middle = middleOf(middles)
    const atMiddle = middles.filter((place) => Math.abs(place - middle) < 1).length
    const most = Math.max(...cells.map((cell) => cell.most))
    const areRagged = (places: readonly number[]) => Math.max(...places) - Math.min(...places) > 3
    if (atMiddle > 0.7 * cells.length && atMiddle > Math.max(atLeft, atRight)) return [[column, { middle, most }]]
    if (cells.length < 3 || isCentred || Math.max(atLeft, atRight) <= 0.7 * cells.length) return []
    if (atRight > atLeft) return areRagged(lefts) ? [[column, { right, most }]] : []
    return areRagged(rights) ? [[column, { left, most }]] : []
  })
  return new Map(columns)
}

const isCode = ({ words }: Line) => words.every(({ font }) => isFixedWidth(font))

/** How far the lines of a cell stand from each other, where it has several. */
export function stepOf(lines: readonly Line[]): number {
  const steps = lines.slice(1).map(({ y }, at) => y - (lines[at]?.y ?? y))
  return Math.min(...steps.filter((step) => step > leastStep * (lines[0]?.size ?? 0)))
}

/** In heights of the text: what is nearer stands on the same line. */
const leastStep = 0.9

/** A line goes on with the one before it where its first word had no room there. */
function paragraphsIn(cell: Cell, lines: readonly Line[], padding: number): Line[][] {
  const paragraphs: Line[][] = []
  const step = stepOf(lines)
  for (const line of lines) {
    const before = paragraphs.at(-1)?.at(-1)
    const isNext = before && line.y - before.y < 1.5 * step && !(isCode(before) && isCode(line))
    const last = isNext ? before : undefined
    // What stands in columns isn't wrapped.
    const [all, width] = [
      cell.right - cell.left - 2 * padding,
      last ? last.right - last.left + firstIndent(last, line) : 0,
    ]
    const isFull = all - width < widthOfFirstWord(line) + 0.2 * line.size
    // A short line before a long word may end there on purpose.
    const isPicture = [last, line].some((part) => part?.words.every(({ picture }) => picture))
    if (last && !isRow(last) && !isPicture && isFull && width > 0.7 * all) paragraphs.at(-1)?.push(line)
    else paragraphs.push([line])
  }
  if (lines.length > 1 && isCutNumber(lines)) return [[...lines]]
  return paragraphs.length > 0 ? paragraphs : [[]]
}
