import { isFormula, stepBetween } from '../sums/room'
import type { Words } from '../words'
import { endFreely, endOfColumn } from './free_lines'
import {
  hasLeader,
  isFixedWidth,
  isInMiddle,
  isRow,
  type Line,
  lengthOf,
  marks,
  textOf,
  widthOfFirstWord,
} from './lines'
import { linesOf } from './lines_of_words'

/** Lines that belong together: when the text changes, it flows from one to the next. */
export interface Paragraph {
  readonly lines: readonly [Line, ...Line[]]
  /** From one line to the next. */
  readonly lineHeight: number
}

/** Puts a page's words, in the order in which they were written, together to lines and these to paragraphs. */
export function paragraphsOf(words: readonly Words[]): Paragraph[] {
  return paragraphsIn(linesOf(words))
}

interface Page extends Pick<Line, 'left' | 'right'> {
  /** The least way from one line to the next, by their size. */
  readonly steps: ReadonlyMap<number, number>
}

function leastSteps(lines: readonly Line[]): ReadonlyMap<number, number> {
  const least = new Map<number, number>()
  for (const [at, step] of stepsOf(lines).entries()) {
    const [line, next] = [lines[at], lines[at + 1]]
    if (!line || !next || Math.abs(line.size - next.size) > 0.1 || Math.abs(line.left - next.left) > 3 * line.size)
      continue
    const size = Math.round(line.size)
    if (step > 1.05 * line.size) least.set(size, Math.min(step, least.get(size) ?? step))
  }
  return least
}

function stepsOf(lines: readonly Line[]): number[] {
  return lines.slice(1).map((line, at) => stepBetween(lines[at] ?? line, line))
}

/** How far to the right texts may reach. */
export interface Room {
  /** Where a cell's room ends. */
  readonly end?: number
  /** Of the page, whose margins are alike. */
  readonly pageWidth?: number
  /** Where all texts around these begin and end: titles stand in their middle. */
  readonly texts?: Pick<Line, 'left' | 'right'>
}

export function paragraphsIn(lines: readonly Line[], room: Room = {}): Paragraph[] {
  const page = {
    left: lines.reduce((least, line) => Math.min(least, line.left), room.texts?.left ?? Number.POSITIVE_INFINITY),
    right: lines.reduce((most, line) => Math.max(most, line.right), room.texts?.right ?? 0),
    steps: leastSteps(lines),
  }
  return blocksOf(lines, page.right).flatMap((block) => splitBlock(block, page, lines, room))
}

/** With the pinyin above it. */
function heightOf({ words, size }: Line): number {
  return words.reduce((most, { pinyin }) => Math.max(most, size + (pinyin?.size ?? 0)), size)
}

/** The most common way from one line to the next, as drafts have that leave room for notes. */
function usualStep(lines: readonly Line[]): number {
  const counts = new Map<number, number>()
  for (const [at, way] of stepsOf(lines).entries()) {
    const [step, size] = [Math.round(2 * way) / 2, lines[at]?.size ?? 0]
    if (step > size && step < 3 * size) counts.set(step, (counts.get(step) ?? 0) + 1)
  }
  return [...counts].sort(([, a], [, b]) => b - a)[0]?.[0] ?? 0
}

/** Lines of one size that follow each other closely. */
function blocksOf(lines: readonly Line[], right: number): Line[][] {
  const blocks: Line[][] = []
  const usual = usualStep(lines)
  let gap = 0
  for (const line of lines) {
    const block = blocks.at(-1)
    const last = block?.at(-1)
    const step = last ? stepBetween(last, line) : 0
    const isUsual = last && last.right > right - 2 * line.size && Math.abs(step - usual) < 0.5
    const isClose =
      step > 0.5 * line.size && (isUsual || step < (block?.length === 1 ? 2.2 * heightOf(line) : 1.2 * gap))
    const isAlike = last && Math.abs(line.size - last.size) < 0.1 * line.size
    // The end of a paragraph may be shorter than the room before its first line.
    const isEnd = last && line.left < last.left && line.left > last.left - 3 * line.size
    const isBeside = last && line.left < last.right && (isEnd || last.left < line.right)
    const isTogether = last && last.words[0].panel === line.words[0].panel && !isFormula(last) && !isFormula(line)
    if (block && isClose && isAlike && isBeside && isTogether && isRow(line) === isRow(last)) block.push(line)
    else blocks.push([line])
    gap = step
  }
  return blocks
}

const listMark = new RegExp(
  `^(${marks}|[①-⒇㈠-㈩]|[（(]?([\\d.]{1,6}|[一二三四五六七八九十]{1,3}|[a-zA-Z])[)）、．.])\\s*\\S`,
)

const reference = /^\[\d{1,3}\]\s*\S/

/** How the clauses of contracts begin. In the midst of a sentence it is a reference to one. */
const clause = /^第[\d一二三四五六七八九十百]{1,5}[条章节]/

/** What a form or the head of a letter calls its entries, as in "姓名：". */
const label = /^[^\d\s\p{P}][^\p{P}]{0,7}[：:](?![:/])\s*\S/u

/** A line to write on, which may have a number or a short label. */
const answerLine = /^.{0,4}__+$/

/**
 * A paragraph ends where the next word would still have had room, and begins further in, with the mark of a list or with a
 * label behind another one or a sentence.
 */
function splitBlock(block: readonly Line[], page: Page, all: readonly Line[], room: Room): Paragraph[] {
  const left = Math.min(...block.map((line) => line.left))
  const size = block[0]?.size ?? 0
  const column = room.end ?? endOfColumn(block, all, room.pageWidth ?? 0) ?? 0
  const right = room.end ? Math.max(borderOf(block), room.end - size) : borderOf(block, column)
  const leastStep = page.steps.get(Math.round(size)) ?? 0
  // The lines of a title end where their author wants it: each could take more on both sides.
  const isTitle =
    block.length < 4 &&
    block.every((line) => isInMiddle(line, page, line.size) && line.right < page.right - 2 * line.size) &&
    !block.every((line) => line.left < left + 1) &&
    !block.slice(1).some((line) => /^\p{Ll}/u.test(textOf(line)))
  // Short lines below each other are a list or a column of a table.
  const isNarrow = room.end ? room.end - borderOf(block) > 5 * size : right - left < 12 * size
  const areApart =
    isNarrow ||
    block.every((line) => isRow(line) || isFixedWidth(line.words[0].font)) ||
    (!isTitle && endFreely(block, column))
  const steps = stepsOf(block)
  const step = Math.min(...steps)
  const paragraphs: [Line, ...Line[]][] = []
  for (const line of block) {
    const paragraph = paragraphs.at(-1)
    const last = paragraph?.at(-1)
    const end = last?.right ?? 0
    const free = isTitle ? 2 * (page.right - end) : right - end
    const areBlanks =
      last &&
      ((textOf(last).endsWith('__') && textOf(line).includes('__')) ||
        [last, line].some((part) => answerLine.test(textOf(part).trim())))
    const hadRoom = last && (areApart || areBlanks || hasLeader(last) || free > roomFor(line, last))
    const isLower = last && stepBetween(last, line) > 1.1 * leastStep && /[。！？.!?：:][”’"）)]?$/.test(textOf(last))
    const isFurtherIn = last && line.left > left + 1.2 * line.size && beginsNext(line, last, paragraph, column)
    const isEntry =
      paragraph &&
      last &&
      ((clause.test(textOf(line)) && /[。；]$/.test(textOf(last))) ||
        (label.test(textOf(line)) && (label.test(textOf(paragraph[0])) || /[。！？]$/.test(textOf(last)))))
    const hasMark = last && beginsWithMark(line, last)
    if (paragraph && !hadRoom && !isLower && !isFurtherIn && !isEntry && !hasMark) paragraph.push(line)
    else paragraphs.push([line])
  }
  const lineHeight = steps.length > 0 ? step : 1.4 * Math.max(...block.map(heightOf))
  return paragraphs.map((lines) => ({ lines, lineHeight }))
}

function beginsWithMark(line: Line, last: Line): boolean {
  // In the midst of a sentence it refers to a source, and closes what was opened.
  if (reference.test(textOf(line))) return /[.。．]$/.test(textOf(last))
  return listMark.test(textOf(line)) && !/[（(][^）)]*$/.test(textOf(last))
}

/** Whether a line that stands further in than others is the first of its paragraph. */
function beginsNext(line: Line, last: Line, paragraph: readonly Line[] = [], column = 0): boolean {
  const step = line.left - last.left
  if (step < 0.5 * line.size) {
    // Dialogues have many of a single line.
    return paragraph.length === 1 && Math.abs(step) < 1 && /[。！？][”’」』）]?$/.test(textOf(last))
  }
  const [mark] = listMark.exec(textOf(last)) ?? reference.exec(textOf(last)) ?? []
  // The texts of a list stand behind its marks.
  return !(
    mark &&
    paragraph.length === 1 &&
    last.right + widthOfFirstWord(line) > column - 3 * last.size &&
    step < (lengthOf(mark) / 2 + 1) * line.size
  )
}

/** What the first word of a line needs behind the last one. */
function roomFor(line: Line, last: Line): number {
  const word = widthOfFirstWord(line)
  if (/[。！？.!?:：)）\d]$/.test(textOf(last))) return word + 0.1 * line.size
  // A blank may stand before it, and its letters may be wider than others.
  return word + Math.min(0.2 * word, 0.8 * line.size) + 0.3 * line.size
}

/** Where lines end at the latest. Chinese marks may hang over the border by their own width, which no word does. */
function borderOf(block: readonly Line[], column = 0): number {
  const size = block[0]?.size ?? 0
  const farthest = Math.max(...block.map((line) => line.right))
  const plain = block.filter((line) => !/[、，。；：！？）》」』”’]$/.test(textOf(line)))
  // A single long line tells less than the others of its column.
  const end = Math.max(...plain.map((line) => line.right))
  const full = plain.filter((line) => line.right > end - size)
  const goesOn = block.slice(1).some((line) => /^\p{Ll}/u.test(textOf(line)))
  if (!goesOn && full.length < 2 && column > farthest && column < farthest + 2 * size) return column
  return plain.length > 1 ? Math.max(farthest - size, end) : farthest
}
