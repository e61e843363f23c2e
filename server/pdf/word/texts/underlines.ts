import type { DrawnRule } from '../tables/drawn_lines'
import { largestOf, type Words } from '../words'
import { cutAtEnds, isAbove, isAlong, type LevelLine, linesOfWords, overlap } from './level_lines'

/** Longer ones, in widths of the page, part it, as those under headers do. */
const longest = 0.6
/** In heights of the text: what is narrower is the end of an underlined word. */
const leastBlank = 0.6

/** Lines under words, which Word gets as underlined words, with "____" where a line goes on beside them. */
export function withUnderlines(all: readonly Words[], rules: readonly DrawnRule[], pageWidth: number): Words[] {
  let words = [...all]
  const replace = (old: Words, ...next: Words[]) => void words.splice(words.indexOf(old), 1, ...next)
  for (const line of linesOfWords(rules)) {
    if (line.to - line.from > longest * pageWidth) continue
    words = [...cutAtEnds(words, line, isAbove)]
    const level = words.filter((part) => isAbove(part, line))
    // Blanks belong to no cell until something is written there.
    const home = level.find(({ cell }) => cell)?.cell
    const near = level.filter(({ cell, text }) => cell === home || !text.trim())
    // Small texts beside a large title may stand lower, and nearer to its line.
    const title = largestOver(near, line)
    const beside = near.filter(({ y }) => !title || Math.abs(y - title.y) < 0.3 * title.size)
    const texts = beside.filter(({ text }) => text.trim())
    const over = texts.filter((part) => isAlong(part, line))
    const own = texts.filter((part) => overlap(part, line) > 0)
    if (isHeading(own, line, words) || isTitle(own, line, texts) || partsColumn(texts, line, words)) continue
    // What a line lies under in part can't be told.
    const isClear = texts.every((part) => over.includes(part) || overlap(part, line) < 0.3 * part.size)
    // Titles of columns have a common line, too.
    if (isClear && over.length < 2) {
      for (const blank of beside.filter(({ text }) => !text.trim())) {
        const next = texts.find(({ x }) => x > blank.x)
        replace(blank, written({ ...blank, cell: home }, { ...line, to: Math.min(line.to, next?.x ?? line.to) }))
      }
      // A title has no text behind its line, a name that was filled in has one.
      const [name] = over
      const goesOn = texts.some(({ x, size }) => Math.abs(x - line.to) < size)
      if (name && goesOn && !beside.some(({ x, width }) => x < name.x && x + width > line.from)) {
        const start = written({ ...name, text: '', x: line.from, width: name.x - line.from }, line)
        if (start.text) replace(name, start, name)
      }
      // What is blank at the end of a line isn't told.
      const last = texts.findLast(({ x, width, size }) => x < line.to && x + width > line.from - size)
      if (last && !texts.some(({ x }) => x > last.x)) {
        const end = last.x + last.width
        const rest = written({ ...last, text: '', x: end, width: line.to - end }, line)
        if (rest.text) replace(last, last, rest)
      }
    }
    for (const part of over) if (!part.text.startsWith('__')) replace(part, { ...part, isUnderlined: true })
  }
  return words
}

function largestOver(words: readonly Words[], line: LevelLine): Words | undefined {
  const over = words.filter((part) => part.text.trim() && isAlong(part, line))
  return over.length > 0 ? largestOf(over) : undefined
}

/** A line that begins with its text and goes on behind it parts a column. What is filled in has a label before it. */
function isHeading([text, ...others]: readonly Words[], { from, to }: LevelLine, all: readonly Words[]): boolean {
  if (!text || others.length > 0 || Math.abs(text.x - from) > 1 || to < text.x + text.width + 3 * text.size)
    return false
  // Smaller texts beside it are those of another column.
  const isLabel = ({ x, y, width, size, text: label }: Words) =>
    label.trim() &&
    text.size < 1.3 * size &&
    Math.abs(y - text.y) < text.size / 2 &&
    x < text.x &&
    x + width > text.x - 4 * text.size
  return !/[：:]/.test(text.text) && !all.some(isLabel)
}

/** A line right under a larger heading, whose place is the same, is none of the smaller texts of the column before it. */
function partsColumn(texts: readonly Words[], { at, from }: LevelLine, all: readonly Words[]): boolean {
  if (texts.length === 0) return false
  const largest = largestOf(texts).size
  const isOver = ({ x, y, size }: Words) => Math.abs(x - from) < 1 && y < at && at - y < size && size > 1.3 * largest
  return texts.every(({ x, width }) => x + width < from) && all.some((part) => part.text.trim() && isOver(part))
}

/**
 * A line that goes on at both ends of its title alike parts a page, unless it is there to write on, with others right at
 * its ends. The last letter may have room behind it as all others.
 */
function isTitle(own: readonly Words[], line: LevelLine, texts: readonly Words[]): boolean {
  const [first, last] = [own[0], own.at(-1)]
  if (!first || !last) return false
  const { size } = first
  const [before, behind] = [first.x - line.from, line.to - last.x - last.width]
  const isOpen = texts.every((part) => own.includes(part) || overlap(part, line) < -size)
  return isOpen && Math.min(before, behind) > 0.3 * size && Math.abs(before - behind) < 0.7 * size
}

/** The blank as a line to write on, where there is one. */
function written(blank: Words, line: LevelLine): Words {
  const width = overlap(blank, line)
  if (width < leastBlank * blank.size) return blank
  return { ...blank, x: Math.max(blank.x, line.from), width, text: lineToWriteOn(width, blank.size) }
}

export function lineToWriteOn(width: number, size: number): string {
  return '_'.repeat(Math.max(2, Math.round(width / (0.55 * size))))
}
