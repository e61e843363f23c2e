import { endFreely, endOfColumn } from './free_lines'
import { withLetterSpacing } from './letter_spacing'
import { gapBefore, type Line, textOf, widestJoint } from './lines'
import { isFormula, stepBetween } from './sums/room'
import { cutAtGap, largestOf, type Words } from './words'

export { gapBefore, type Line, textOf, widestJoint }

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

export function linesOf(all: readonly Words[]): Line[] {
  const lines: [Words, ...Words[]][] = []
  for (const words of all) {
    // What lies between words is seen from their places.
    if (!words.text.trim()) continue
    const line = lines.at(-1)
    const last = line?.at(-1)
    const size = Math.max(words.size, last?.size ?? 0)
    const isNext = last && words.x > last.x + last.width - size
    const isClose = isNext && words.x < last.x + last.width + 0.2 * size
    const isRaised = Math.min(words.size, last?.size ?? 0) < (isClose ? 0.95 : 0.8) * size
    const goesOn = isNext && Math.abs(words.y - last.y) < (isRaised ? 0.6 : 0.5) * size
    if (line && goesOn) line.push(words)
    else if (!line || !isFilledIn(line, words)) lines.push([words])
  }
  return lines.map((line) => {
    const words = withBlanks(closedUp(line))
    // The dot of a list may be larger than its text.
    const texts = words.filter((_, at) => at > 0 || words.length === 1 || !dot.test(words[0].text.trim()))
    const largest = largestOf(texts)
    const right = Math.max(...words.map(({ x, width }) => x + width))
    return { words, left: words[0].x, right, y: largest.y, size: largest.size }
  })
}

/** Programs draw signs that a font lacks behind its texts, which have room for them: they are put there. */
function isFilledIn(line: [Words, ...Words[]], words: Words): boolean {
  const end = words.x + words.width
  const isLevel = (part: Words | undefined) => part && Math.abs(words.y - part.y) < words.size / 4
  for (const [at, part] of line.entries()) {
    const gap = part.gaps?.find(({ from, to }) => from < words.x + 1 && to > end - 1)
    if (!gap || !isLevel(part)) continue
    const [before, behind] = cutAtGap(part, gap)
    line.splice(at, 1, before, words, behind)
    return true
  }
  const at = line.findIndex(({ x }) => x > words.x)
  const [last, next] = [line[at - 1], line[at]]
  const fits = last && next && last.x + last.width < words.x + 1 && end < next.x + 1
  if (!fits || !isLevel(last)) return false
  line.splice(at, 0, words)
  return true
}

/** The room for an answer between brackets belongs to the text. */
function withBlanks([first, ...others]: readonly [Words, ...Words[]]): readonly [Words, ...Words[]] {
  const words: [Words, ...Words[]] = [first]
  for (const next of others) {
    const last = words[words.length - 1] ?? first
    const gap = next.x - last.x - last.width
    if (gap > 0.8 * next.size && gap < 12 * next.size && /[（(]$/.test(last.text) && /^[）)]/.test(next.text))
      words[words.length - 1] = {
        ...last,
        text: last.text + '\u3000'.repeat(Math.round(gap / next.size)),
        width: next.x - last.x,
      }
    words.push(next)
  }
  return words
}

const chinese = '[\\u3001-\\u303f\\u3400-\\u9fff\\uff01-\\uff65]'
const spaced = new RegExp(`(?<=${chinese}) (?=${chinese})`, 'g')
const closed = new RegExp(`${chinese}(?=${chinese})`, 'g')

/** In a Chinese line that was stretched to the margin, the gaps between the characters were read as spaces. */
function closedUp(words: readonly [Words, ...Words[]]): readonly [Words, ...Words[]] {
  const count = (pattern: RegExp) => words.reduce((sum, { text }) => sum + (text.match(pattern)?.length ?? 0), 0)
  const gaps = count(spaced)
  if (gaps < 8 || gaps < 2 * count(closed))
    return words.map((part) => withoutNarrowGaps(withLetterSpacing(part))) as [Words, ...Words[]]
  const close = (part: Words): Words => ({ ...part, text: part.text.replace(spaced, '') })
  const [first, ...others] = words
  return [close(first), ...others.map(close)]
}

const oneGap = new RegExp(`^${chinese} ${chinese}$`)

/** Where only some gaps of a line were read as spaces, these are narrower than any space between Chinese characters. */
function withoutNarrowGaps(words: Words): Words {
  const { text, gaps = [], size } = words
  const narrow = gaps.filter(({ at, from, to }) => to - from < 0.2 * size && oneGap.test(text.slice(at - 1, at + 2)))
  if (narrow.length === 0) return words
  return {
    ...words,
    text: narrow.reduceRight((rest, { at }) => rest.slice(0, at) + rest.slice(at + 1), text),
    gaps: [],
  }
}

/** Gaps of this size stand between the cells of a table. */
const columnGap = 1.5

/** Whether a cell of a table, or something else that stands by itself, begins with these words. */
export function isApart(line: Line, at: number): boolean {
  const gap = gapBefore(line, at)
  // Beside others, a long text leaves less room before the next cell.
  return gap > columnGap || (gap > 0.8 && hasThreeCells(line))
}

/** What has fewer may also be a title with a number, or an equation. */
export function hasThreeCells(line: Line): boolean {
  return line.words.filter((_, at) => gapBefore(line, at) > columnGap).length > 1
}

/** What lists begin their texts with. */
const marks = '[•●○◦■□▪▫◆◇▶►▸➢➤✓✔★☆·–—-]'
const dot = new RegExp(`^${marks}$`)
export const lonelyMark = new RegExp(`^(${marks}|.{1,6}[)）、．.])$`)

/** A row of a table, and not the mark of a list with its text. */
export function isRow(line: Line): boolean {
  const isMark = lonelyMark.test(line.words[0].text.trim())
  return line.words.some(
    (_, at) => at > (isMark ? 1 : 0) && gapBefore(line, at) > columnGap && !isRoomForAnswer(line, at),
  )
}

/** At the border behind the end of a question. A shorter end might move to the line before, which has no such room. */
function isRoomForAnswer({ words, left, size }: Line, at: number): boolean {
  const [last, room] = [words[at - 1], words[at]]
  return last && room ? /^[（(]\u3000+$/.test(room.text) && last.x + last.width - left > 4 * size : false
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
    const areBlanks = last && textOf(last).endsWith('__') && textOf(line).includes('__')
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

/** The dots that lead to the number of a page. */
export const leader = /\s*([.·…] ?){5,}\s*/

/** Whether it is an entry in a table of contents or a list of prices. */
export function hasLeader(line: Line): boolean {
  return /([.·…] ?){5,}\s*([\dA-Za-z–, ]{1,12}|[¥￥]? ?\d[\d.,]* ?元?(\/(\p{L}{1,2}|\d+))?)$/u.test(textOf(line))
}

/** Whether both have their middle at one place. */
export function isInMiddle(line: Line, other: Pick<Line, 'left' | 'right'>, slack = 1): boolean {
  return Math.abs(line.left + line.right - other.left - other.right) < 2 * slack
}

/** Chinese texts may break after each character, but not before a mark. */
export function widthOfFirstWord(line: Line): number {
  const text = textOf(line)
  const [word = ''] = /^([\u0021-\u024f]+|.[，。、；：？！）》」』”’…]*)/u.exec(text) ?? []
  return ((line.right - line.left) * lengthOf(word)) / lengthOf(text)
}

/** Chinese characters are twice as wide as others. */
const lengthOf = (text: string) => text.replace(/[\u2e80-\uffef]/g, 'aa').length

/** Programs and their output are written so, with a meaning in each line. */
export function isFixedWidth(font: string): boolean {
  return /mono(?!type)|monl|courier|consol|menlo|typewriter|(source|fira|cascadia) ?code|iosevka|\b(cm|sf|vn|t1x)[a-z]{0,2}tt/i.test(
    font,
  )
}
