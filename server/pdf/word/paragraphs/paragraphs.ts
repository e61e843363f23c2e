import { isFormula, stepBetween } from '../sums/room'
import type { Words } from '../words'
import { cutsWord } from './cut_words'
import { endFreely, endOfColumn } from './free_lines'
import { type Block, goesOn, hasCutWords, isText } from './line_breaks'
import { firstIndent, isFixedWidth, isInMiddle, isRow, type Line, textOf } from './lines'
import { linesOf } from './lines_of_words'

/** Lines that belong together: when the text changes, it flows from one to the next. */
export interface Paragraph {
  readonly lines: readonly [Line, ...Line[]]
  /** From one line to the next. */
  readonly lineHeight: number
  /** It goes on on the next page. */
  readonly runsOver?: true
  /** It stays with the text below it. */
  readonly isTitle?: true
  /** It ends where those beside it do. */
  readonly isAtRight?: boolean
  /** It begins where those around it do, and they end anywhere. */
  readonly isAtLeft?: true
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

/** Names may be larger than the text around them. */
function mainSize({ words }: Line): number {
  return words.reduce((widest, part) => (part.width > widest.width ? part : widest)).size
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
    const isFull = last && last.right > right - 2 * line.size
    // A Chinese line that was full and ends without a mark goes on, however much room its paragraph has.
    const isOpen = isFull && /\p{Script=Han}$/u.test(textOf(last))
    const widest = isOpen && Math.abs(line.left - last.left) < 1 ? 2.4 : 2.2
    const isClose =
      step > 0.5 * line.size &&
      ((isFull && Math.abs(step - usual) < 0.5) || step < (block?.length === 1 ? widest * heightOf(line) : 1.2 * gap))
    const isAlike = last && Math.abs(mainSize(line) - mainSize(last)) < 0.1 * line.size
    // The end of a paragraph may be shorter than the room before its first line.
    const isEnd = last && line.left < last.left && line.left > last.left - 3 * line.size
    // A short end may not even reach to where the next paragraph begins.
    const isBeside =
      last && line.left < Math.max(last.right, last.left + 3 * line.size) && (isEnd || last.left < line.right)
    const isTogether = last && last.words[0].panel === line.words[0].panel && !isFormula(last) && !isFormula(line)
    if (
      block &&
      isClose &&
      isAlike &&
      isBeside &&
      isTogether &&
      (isRow(line) === isRow(last) || goesOnAtTab(last, line))
    )
      block.push(line)
    // The room before a paragraph may be less than that between its lines.
    else if (
      block &&
      block.length > 1 &&
      isOpen &&
      isAlike &&
      isTogether &&
      firstIndent(last, line) > 0 &&
      step < 2.2 * line.size
    )
      blocks.push([...block.splice(-1), line])
    else blocks.push([line])
    gap = step
  }
  return blocks
}

/** The end of a sentence may have something else at its right, such as who signed. */
function goesOnAtTab(last: Line, line: Line): boolean {
  return !isRow(last) && (/、$/.test(textOf(last)) || cutsWord(textOf(last), textOf(line)))
}

/** Cuts lines that follow each other closely into paragraphs. */
function splitBlock(lines: readonly Line[], page: Page, all: readonly Line[], room: Room): Paragraph[] {
  const block = blockOf(lines, page, all, room)
  const paragraphs: [Line, ...Line[]][] = []
  for (const line of lines) {
    const paragraph = paragraphs.at(-1)
    const last = paragraph?.at(-1)
    if (paragraph && last && goesOn({ last, line, paragraph, block })) paragraph.push(line)
    else paragraphs.push([line])
  }
  const steps = stepsOf(lines)
  const lineHeight = steps.length > 0 ? Math.min(...steps) : 1.4 * Math.max(...lines.map(heightOf))
  const ends = lines.map((line) => line.right)
  const isRagged = Math.max(...ends) - Math.min(...ends) > (lines[0]?.size ?? 0)
  const isAtLeft = lines.length > 1 && isRagged && lines.every((line) => line.left < block.left + 0.1 * line.size)
  return paragraphs.map((lines) => ({ lines, lineHeight, ...(isAtLeft && { isAtLeft }) }))
}

function blockOf(lines: readonly Line[], page: Page, all: readonly Line[], room: Room): Block {
  const left = Math.min(...lines.map((line) => line.left))
  const size = lines[0]?.size ?? 0
  const column = room.end ?? endOfColumn(lines, all, room.pageWidth ?? 0) ?? 0
  const isRunning = isText(lines, column)
  // Where a word was cut, the lines had no room up to the end of their cell.
  const right =
    room.end && !hasCutWords(lines, column) ? Math.max(borderOf(lines), room.end - size) : borderOf(lines, column)
  const widest = widestOf(lines)
  // The lines of a title end where their author wants it: each could take more on both sides. Beside a picture they don't
  // stand in the middle of the page.
  const areInMiddle =
    lines.every((line) => isInMiddle(line, page, line.size)) ||
    lines.every((line) => isInMiddle(line, widest, 0.1 * line.size))
  const isTitle =
    lines.length < 4 &&
    areInMiddle &&
    lines.every((line) => line.right < page.right - 2 * line.size) &&
    !lines.every((line) => line.left < left + 1) &&
    !lines.slice(1).some((line) => /^\p{Ll}/u.test(textOf(line)))
  // Short lines below each other are a list or a column of a table, unless one shows that they are a text.
  const isNarrow = room.end ? room.end - borderOf(lines) > 5 * size : right - left < 12 * size
  return {
    left,
    right,
    column,
    besideTitle: isTitle ? Math.min(page.right, widest.left + widest.right - page.left) : undefined,
    leastStep: page.steps.get(Math.round(size)) ?? 0,
    isOfRows: lines.every((line) => isRow(line) || isFixedWidth(line.words[0].font)),
    isText: isRunning,
    endsFreely:
      !isRunning &&
      (isNarrow || areEntries(lines, right - left) || areOfCard(lines, all) || (!isTitle && endFreely(lines, column))),
  }
}

/** Such as what somebody can do, at the side of a résumé: no sentence, though one may fill its line. */
function areEntries(lines: readonly Line[], width: number): boolean {
  const texts = lines.map(textOf)
  return (
    width < 16 * (lines[0]?.size ?? 0) &&
    texts.every((text) => /\p{Script=Han}/u.test(text) && !/[，。；！？]|：$/.test(text))
  )
}

function widestOf(lines: readonly Line[]): Line {
  return lines.reduce((most, line) => (line.right - line.left > most.right - most.left ? line : most))
}

/**
 * On cards short lines stand in the middle, each with its own meaning, unless marks tell of a sentence. Where lines are
 * equally long, the others of their card show that they do.
 */
function areOfCard(lines: readonly Line[], all: readonly Line[]): boolean {
  const widest = widestOf(lines)
  const areCentred = (some: readonly Line[]) =>
    some.every((line) => isInMiddle(line, widest, 0.1 * line.size)) &&
    some.some((line) => line.left > widest.left + 0.3 * line.size)
  return (
    widest.right - widest.left < 12 * widest.size &&
    (areCentred(lines) || areCentred(all)) &&
    !lines.some((line) => /[。；！？]|，$/.test(textOf(line)))
  )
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
