import type { Words } from '../words'

export interface Line {
  readonly words: readonly [Words, ...Words[]]
  readonly left: number
  readonly right: number
  /** The height at which the words stand. */
  readonly y: number
  readonly size: number
}

/** How far words stand from those before them, in heights of the text. */
export function gapBefore(line: Line, at: number): number {
  const [last, words] = [line.words[at - 1], line.words[at]]
  return last && words ? (words.x - last.x - last.width) / line.size : 0
}

/** Words that are drawn apart stand further from each other than parts of a word. */
export const widestJoint = 0.15

export function textOf(line: Line): string {
  return line.words.map(({ text }, at) => (gapBefore(line, at) > widestJoint ? ` ${text}` : text)).join('')
}

/** Gaps of this size stand between the cells of a table: three blanks of half a character are no wider, however they add up. */
const columnGap = 1.5001

/** Whether a cell of a table, or something else that stands by itself, begins with these words. */
export function isApart(line: Line, at: number): boolean {
  const gap = gapBefore(line, at)
  // Beside others, a long text leaves less room before the next cell.
  return gap > columnGap || (gap > 0.8 && hasThreeCells(line)) || isBesideTitle(line, at)
}

/** Small texts at the right of a title, such as the number of an invoice, need less room to stand by themselves. */
function isBesideTitle({ words, size }: Line, at: number): boolean {
  const [last, next] = [words[at - 1], words[at]]
  return last && next ? next.size < 0.6 * last.size && next.x - last.x - last.width > 0.8 * size : false
}

/** What has fewer may also be a title with a number, or an equation. */
export function hasThreeCells(line: Line): boolean {
  return line.words.filter((_, at) => gapBefore(line, at) > columnGap).length > 1
}

/** What lists begin their texts with. */
export const marks = '[•●○◦■□▪▫◆◇▶►▸➢➤✓✔★☆·–—-]'
export const dot = new RegExp(`^${marks}$`)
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

/** How much further in the first line of a Chinese paragraph begins than the next one, if it does. */
export function firstIndent(first: Line, next: Line | undefined): number {
  const step = next ? first.left - next.left : 0
  return step > 1.5 * first.size && step < 2.5 * first.size ? step : 0
}

/** Chinese texts may break after each character, but not before a mark, nor behind what opens, nor before a quotation. */
export function widthOfFirstWord(line: Line): number {
  const text = textOf(line)
  const [word = ''] =
    /^([\u0021-\u024f]+|[《（]?.[，。、；：？！）》」』”’…]*(“.[，。、；：？！）》」』”’…]*)?)/u.exec(text) ?? []
  return ((line.right - line.left) * lengthOf(word)) / lengthOf(text)
}

/** Chinese characters are twice as wide as others. */
export const lengthOf = (text: string) => text.replace(/[\u2e80-\uffef]/g, 'aa').length

/** Programs and their output are written so, with a meaning in each line. */
export function isFixedWidth(font: string): boolean {
  return /mono(?!type)|monl|courier|consol|menlo|typewriter|(source|fira|cascadia) ?code|iosevka|\b(cm|sf|vn|t1x)[a-z]{0,2}tt/i.test(
    font,
  )
}
