import { grouped } from '@/core/grouped'
import { middleOf } from '@/core/middle_of'
import { cutsWord } from '../paragraphs/cut_words'
import { isNewEntry, label } from '../paragraphs/entries'
import { firstIndent, isFixedWidth, isInMiddle, isRow, type Line, textOf, widthOfFirstWord } from '../paragraphs/lines'
import { linesOf } from '../paragraphs/lines_of_words'
import { withSpreadLabel } from '../texts/spread_labels'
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
  return linesOf(rows.flatMap((row) => withSpreadLabel(isInOrder(row) ? row : row.toSorted((a, b) => a.x - b.x))))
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

/**
 * Where most texts begin at one place and end anywhere, the others do too, however wide they are. Amounts end together,
 * below any title. Short texts that all have as much room on both sides are in the middle.
 */
export function flushColumnsOf(contents: readonly FullContent[]): ReadonlyMap<number, Flush> {
  const texts = contents.filter(({ lines, direction }) => lines.length > 0 && direction === 'level')
  const columns = [...grouped(texts, ({ cell }) => cell.column)].flatMap(([column, cells]): [number, Flush][] => {
    const flush = flushOf(cells)
    return flush ? [[column, { ...flush, most: Math.max(...cells.map(({ most }) => most)) }]] : []
  })
  return new Map(columns)
}

function flushOf(cells: readonly FullContent[]): Omit<Flush, 'most'> | undefined {
  const amounts = cells.filter(({ lines: [line, ...others] }) => line && others.length === 0 && isAmount(line))
  const told = amounts.length > 1 && amounts.length === cells.length - 1 ? amounts : cells
  const spans = told.map(({ cell, lines }) => {
    const [left, right] = [Math.min(...lines.map(({ left }) => left)), Math.max(...lines.map(({ right }) => right))]
    const isShort = right - left < longestLabel * (lines[0]?.size ?? 0)
    return { left, right, middle: (left + right) / 2, isShort, aside: Math.abs(left + right - cell.left - cell.right) }
  })
  const [left, right, middle] = (['left', 'right', 'middle'] as const).map((side) => {
    const places = spans.map((span) => span[side])
    const at = middleOf(places)
    const isRagged = Math.max(...places) - Math.min(...places) > 3
    return { at, isRagged, count: places.filter((place) => Math.abs(place - at) < 1).length }
  })
  if (!left || !right || !middle) return undefined
  const [most, all] = [Math.max(left.count, right.count), spans.length]
  const isCentred = spans.every(({ aside }) => aside < 4)
  const areLabels = isCentred && spans.every(({ isShort, aside }) => isShort && aside < 2)
  if (areLabels || (middle.count > 0.7 * all && middle.count > most)) return { middle: middle.at }
  if (cells.length < 3 || isCentred || most <= 0.7 * all) return undefined
  if (right.count > left.count) return left.isRagged ? { right: right.at } : undefined
  return right.isRagged ? { left: left.at } : undefined
}

/** In heights of the text: what is longer is no label. */
const longestLabel = 12

const isAmount = (line: Line) => /^[-+−¥￥$€]*\d[\d,.]*%?$/.test(textOf(line).trim())

const isCode = ({ words }: Line) => words.every(({ font }) => isFixedWidth(font))

/** How far the lines of a cell stand from each other, where it has several. */
export function stepOf(lines: readonly Line[]): number {
  const steps = lines.slice(1).map(({ y }, at) => y - (lines[at]?.y ?? y))
  return Math.min(...steps.filter((step) => step > leastStep * (lines[0]?.size ?? 0)))
}

/** In heights of the text: what is nearer stands on the same line, and what is further apart is no paragraph. */
const [leastStep, loosest] = [0.9, 3.5]

const day = /^(\d{2,4}\s*年\s*)?\d{1,2}\s*月\s*\d{1,2}\s*日$/
/** A day of the week, and a label as wide as the one above. */
const wholeLine = /^((周|星期)[一二三四五六日天]|\p{Script=Han}\s+\p{Script=Han})$/u

/** Whether each line says something by itself, though the first one was full. */
function areApart(last: Line, line: Line): boolean {
  const [end, next] = [textOf(last).trim(), textOf(line).trim()]
  const isNote = end.length < 9 && /^（[^（）]*）$/.test(next)
  const isSigned = /[。！？]$/.test(end) && label.test(next)
  if (day.test(end) || wholeLine.test(next) || isNote || isSigned || isNewEntry(end, next)) return true
  // Lines in the middle look the same when they are apart, unless a word or a sentence was cut.
  const areCentred = next.length > 1 && isInMiddle(last, line) && Math.abs(last.left - line.left) > 1
  const isOpen = /[、，；—－-]$|（[^）]*$/.test(end) || /^[，。、；：！？）》”]/.test(next)
  const isClause = /[，；][^。]*$/.test(end) && !/^\d/.test(next)
  return areCentred && !isOpen && !isClause && !cutsWord(end, next)
}

/** A line goes on with the one before it where its first word had no room there. */
function paragraphsIn(cell: Cell, lines: readonly Line[], padding: number): Line[][] {
  const paragraphs: Line[][] = []
  const step = stepOf(lines)
  for (const line of lines) {
    const before = paragraphs.at(-1)?.at(-1)
    const isNext = before && line.y - before.y < Math.min(1.5 * step, loosest * line.size)
    const last = isNext && !(isCode(before) && isCode(line)) ? before : undefined
    // What stands in columns isn't wrapped.
    const [all, width] = [
      cell.right - cell.left - 2 * padding,
      last ? last.right - last.left + firstIndent(last, line) : 0,
    ]
    const isFull = all - width < widthOfFirstWord(line) + 0.2 * line.size
    // A short line before a long word may end there on purpose.
    const isPicture = [last, line].some((part) => part?.words.every(({ picture }) => picture))
    const goesOn = last && !isRow(last) && !isPicture && isFull && width > 0.7 * all
    if (goesOn && !areApart(last, line)) paragraphs.at(-1)?.push(line)
    else paragraphs.push([line])
  }
  if (lines.length > 1 && isCutNumber(lines)) return [[...lines]]
  return paragraphs.length > 0 ? paragraphs : [[]]
}
