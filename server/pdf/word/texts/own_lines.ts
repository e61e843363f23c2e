import type { DrawnRule } from '../tables/drawn_lines'
import { isLevel, type Words } from '../words'
import { cutAtEnds, isAbove, isAlong, type LevelLine, linesOfWords, overlap } from './level_lines'
import { isBlank, withTyped } from './typed_words'
import { lineToWriteOn } from './underlines'

/** In heights of the text: further away a tab stands between a label and its blank. */
const [nearest, farthest] = [0.6, 10]
/** So far apart stand several blanks for one label. */
const nextBlank = 3
/** What is longer is no label. */
const longest = 12

interface WithOwnLines {
  readonly words: readonly Words[]
  /** All other lines. */
  readonly rules: readonly DrawnRule[]
}

/** Lines to write on and those that strike words out are parts of a text, and none of the tables that are sought next. */
export function withOwnLines(all: readonly Words[], rules: readonly DrawnRule[]): WithOwnLines {
  let words = all
  const lines = linesOfWords(rules)
  const own = lines.filter((line) => {
    const next = withStrike(words, line, lines) ?? withBlank(words, line)
    words = next ?? words
    return next !== undefined
  })
  const isOwn = ({ isLevel, at, from, to }: DrawnRule) =>
    isLevel && own.some((line) => Math.abs(line.at - at) < 0.2 && from > line.from - 0.1 && to < line.to + 0.1)
  return { words, rules: rules.filter((rule) => !isOwn(rule)) }
}

/** Letters that children learn to write stand between four lines, and notes on five. */
function isOfStaff({ at, from, to }: LevelLine, lines: readonly LevelLine[], size: number): boolean {
  const near = lines.filter(
    (line) => Math.abs(line.at - at) < size && Math.abs(line.from - from) < 1 && Math.abs(line.to - to) < 1,
  )
  return near.length > 2
}

const isText = ({ text }: Words) => text.trim() !== ''
const touches = (part: Words, line: LevelLine) => isText(part) && overlap(part, line) > 0.3 * part.size

function withStrike(all: readonly Words[], line: LevelLine, lines: readonly LevelLine[]): readonly Words[] | undefined {
  const words = cutAtEnds(all, line, isThrough)
  const struck = words.filter((part) => isThrough(part, line) && touches(part, line))
  const [left, right] = [struck[0], struck.at(-1)]
  // A line of a drawing goes on beside the words.
  const isOwn = left && right && line.from > left.x - left.size && line.to < right.x + right.width + right.size
  if (!isOwn || isOfStaff(line, lines, left.size) || !struck.every((part) => isAlong(part, line))) return undefined
  return words.map((part) => (struck.includes(part) ? { ...part, isStruck: true } : part))
}

function isThrough(words: Words, { at }: LevelLine): boolean {
  const { y, size } = words
  return isLevel(words) && at < y - 0.15 * size && at > y - 0.5 * size
}

function withBlank(all: readonly Words[], line: LevelLine): readonly Words[] | undefined {
  const words = cutAtEnds(all, line, isAbove)
  const level = words.filter((part) => isAbove(part, line))
  const texts = level.filter(isText)
  const isNear = (part: Words) => -overlap(part, line) < nearest * part.size
  const before = texts.filter(({ x }) => x < line.from)
  const labels = before.slice(before.findLastIndex(isBlank) + 1)
  const last = labels.at(-1)
  const isLabel =
    last !== undefined &&
    line.from - last.x - last.width < farthest * last.size &&
    labels.reduce((sum, { width }) => sum + width, 0) < longest * last.size &&
    /\p{L}{2}|[：:]/u.test(labels.map(({ text }) => text).join(''))
  const isNext = last === undefined && before.some((part) => -overlap(part, line) < nextBlank * part.size)
  const label =
    texts.find(isNear) ??
    (isNext ? before.at(-1) : undefined) ??
    (isLabel && isAlone(words, line) ? last : undefined) ??
    // Some programs write blanks over a line that stands alone.
    (texts.length === 0 ? level.find((part) => overlap(part, line) > 0) : undefined)
  const width = line.to - line.from
  if (!label || width < label.size || texts.some((part) => touches(part, line))) return undefined
  const { y, size, font, colour } = label
  return withTyped(words, [{ text: lineToWriteOn(width, size), x: line.from, y, width, size, font, colour }])
}

/** Frames and the lines of a table have texts right above or below them. */
function isAlone(words: readonly Words[], line: LevelLine): boolean {
  return !words.some(
    (part) => touches(part, line) && Math.abs(part.y - 0.35 * part.size - line.at) < 1.4 * part.size && !isBlank(part),
  )
}
