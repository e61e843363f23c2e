import type { DrawnRule } from './tables/drawn_lines'
import type { Words } from './words'

interface Line {
  readonly at: number
  readonly from: number
  readonly to: number
}

/** Longer ones, in widths of the page, part it, as those under headers do. */
const longest = 0.6
/** How far under its words a line lies at most, in heights of the text. */
const deepest = 0.35
/** Drawings have more. */
const most = 1000
/** In heights of the text: what is narrower is the end of an underlined word. */
const leastBlank = 0.6

/** Lines under words, and the ones to write on, which Word gets as underlined words and as "____". */
export function withUnderlines(all: readonly Words[], rules: readonly DrawnRule[], pageWidth: number): Words[] {
  const words = [...all]
  const replace = (old: Words, ...next: Words[]) => void words.splice(words.indexOf(old), 1, ...next)
  const lines = linesOf(rules)
  if (lines.length > most) return words
  const upright = rules.filter(({ isLevel }) => !isLevel)
  for (const line of lines) {
    if (line.to - line.from > longest * pageWidth || upright.some((side) => isCorner(line, side))) continue
    for (const end of [line.from, line.to]) {
      for (const part of words.filter((part) => isAbove(part, line))) replace(part, ...cutAt(part, end))
    }
    const beside = words.filter((part) => isAbove(part, line))
    const texts = beside.filter(({ text }) => text.trim())
    const over = texts.filter(({ x, width, size }) => x > line.from - 0.3 * size && x + width < line.to + 0.3 * size)
    // What a line lies under in part can't be told.
    const isClear = texts.every((part) => over.includes(part) || overlap(part, line) < 0.3 * part.size)
    // Titles of columns have a common line, too.
    if (isClear && over.length < 2) {
      for (const blank of beside.filter(({ text }) => !text.trim())) {
        const next = texts.find(({ x }) => x > blank.x)
        replace(blank, written(blank, { ...line, to: Math.min(line.to, next?.x ?? line.to) }))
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

/** Between Chinese characters and at blanks the place is known: other letters have any width. */
const edge = /[\s\u2e80-\uffef]/

/** Cuts a text where the line under it begins or ends. */
function cutAt(words: Words, x: number): readonly Words[] {
  const { text, width, size } = words
  if (x < words.x || x > words.x + width) return [words]
  const widthOf = (part: string) => part.replace(/\w/g, 'aa').replace(/[\u2e80-\uffef]/g, 'aaaa').length
  const unit = width / widthOf(text)
  for (let at = 1; at < text.length; at++) {
    const place = words.x + unit * widthOf(text.slice(0, at))
    if (Math.abs(place - x) > 0.35 * size || !edge.test(text.slice(at - 1, at + 1))) continue
    return [
      { ...words, text: text.slice(0, at), width: x - words.x, gaps: [] },
      { ...words, text: text.slice(at), x, width: words.x + width - x, gaps: [] },
    ]
  }
  return [words]
}

/** The blank as a line to write on, where there is one. */
function written(blank: Words, line: Line): Words {
  const width = overlap(blank, line)
  if (width < leastBlank * blank.size) return blank
  return { ...blank, x: Math.max(blank.x, line.from), width, text: '_'.repeat(Math.round(width / (0.55 * blank.size))) }
}

function overlap({ x, width }: Words, { from, to }: Line): number {
  return Math.min(x + width, to) - Math.max(x, from)
}

function isAbove({ y, size, cell, angle, down, up }: Words, { at }: Line): boolean {
  return !(cell || angle || down || up) && at > y - 0.1 * size && at < y + deepest * size
}

/** The sides of boxes are no lines to write on. */
function isCorner(line: Line, side: Line): boolean {
  const isAtEnd = Math.min(Math.abs(side.at - line.from), Math.abs(side.at - line.to)) < 2
  return isAtEnd && side.from < line.at + 2 && side.to > line.at - 2
}

/** Some programs draw a line for each character. */
function linesOf(rules: readonly DrawnRule[]): Line[] {
  const lines: Line[] = []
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
