import type { Box } from '../boxes'
import type { DrawnRule } from '../tables/drawn_lines'
import { cutAtGap, isLevel, type Words } from '../words'

export interface LevelLine {
  readonly at: number
  readonly from: number
  readonly to: number
}

/** Drawings have more. */
const most = 1000
/** How far under its words a line lies at most, in heights of the text. */
const deepest = 0.35

/** The lines that may belong to words. Those of boxes and tables meet upright ones. */
export function linesOfWords(rules: readonly DrawnRule[]): LevelLine[] {
  const lines = linesOf(rules)
  const upright = rules.filter(({ isLevel }) => !isLevel)
  if (lines.length > most) return []
  return lines.filter((line) => !upright.some((side) => meet(line, side)))
}

function meet(line: LevelLine, side: DrawnRule): boolean {
  const isBetween = side.at > line.from - 2 && side.at < line.to + 2
  return isBetween && side.from < line.at + 2 && side.to > line.at - 2
}

/** Some programs draw a line for each character. */
function linesOf(rules: readonly DrawnRule[]): LevelLine[] {
  const lines: LevelLine[] = []
  for (const { at, from, to } of rules
    .filter(({ isLevel }) => isLevel)
    .sort((a, b) => a.at - b.at || a.from - b.from)) {
    const last = lines.at(-1)
    if (last && Math.abs(last.at - at) < 0.1 && from - last.to < 1)
      lines[lines.length - 1] = { ...last, to: Math.max(to, last.to) }
    else lines.push({ at, from, to })
  }
  return lines
}

export function overlap({ x, width }: Words, { from, to }: LevelLine): number {
  return Math.min(x + width, to) - Math.max(x, from)
}

export function isAbove(words: Words, line: LevelLine): boolean {
  const { y, size, cell } = words
  return isLevel(words) && line.at > y - 0.1 * size && line.at < y + deepest * size && (!cell || isInside(line, cell))
}

/** Those of the table itself reach to the sides of a cell. */
function isInside({ at, from, to }: LevelLine, { left, top, right, bottom }: Box): boolean {
  return from > left + 1 && to < right - 1 && at > top + 1 && at < bottom - 1
}

/** Whether a line reaches from the first to the last letter. */
export function isAlong({ x, width, size }: Words, { from, to }: LevelLine): boolean {
  return x > from - 0.3 * size && x + width < to + 0.3 * size
}

/** The words with those that a line belongs to cut where it begins and ends. */
export function cutAtEnds(
  words: readonly Words[],
  line: LevelLine,
  isBeside: (part: Words, line: LevelLine) => boolean,
): readonly Words[] {
  return [line.from, line.to].reduce(
    (parts, end) => parts.flatMap((part) => (isBeside(part, line) ? cutAt(part, end) : [part])),
    words,
  )
}

/** Between Chinese characters and at blanks the place is known: other letters have any width. */
const edge = /[\s\u2e80-\uffef]/

function cutAt(words: Words, x: number): readonly Words[] {
  const { text, width, size, gaps = [] } = words
  // What would be cut off there has no letter.
  if (x < words.x + 0.1 * size || x > words.x + width - 0.1 * size) return [words]
  const gap = gaps.find(({ from, to }) => x > from - 1 && x < to + 1)
  if (gap) return cutAtGap(words, gap)
  const widthOf = (part: string) => part.replace(/\w/g, 'aa').replace(/[—‘’“”…\u2e80-\uffef]/g, 'aaaa').length
  const unit = width / widthOf(text)
  for (let at = 1; at < text.length; at++) {
    const place = words.x + unit * widthOf(text.slice(0, at))
    if (Math.abs(place - x) > 0.35 * size || !edge.test(text.slice(at - 1, at + 1))) continue
    return [
      { ...words, text: text.slice(0, at), width: x - words.x, gaps: gaps.filter((gap) => gap.at < at) },
      {
        ...words,
        text: text.slice(at),
        x,
        width: words.x + width - x,
        gaps: gaps.flatMap((gap) => (gap.at < at ? [] : [{ ...gap, at: gap.at - at }])),
      },
    ]
  }
  return [words]
}
