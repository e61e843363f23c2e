import type { Box, DrawnRule } from '../tables/drawn_lines'
import type { Words } from '../words'
import type { AreaPainter } from './area_painter'

/** What only formulas have: parts of large brackets, sums and integrals. */
const large = /^[\u239b-\u23ad∑∏∐∫-∳⋀-⋃⨀-⨆]+$/u
const bracket = /^[()[\]{}|√]$/
/** TeX hangs large signs from their upper end. */
const hanging = /cmex|ex\d+$|extension/i
const mathFont = /cmmi|cmsy|cmex|math|symbol/i
const names = /^(sin|cos|tan|cot|sec|csc|arc\w+|ln|log|lg|lim|max|min|sup|inf|det|exp|gcd|mod|rank|tr|d\p{L})$/u
/** The number of an exercise, or the letter of an answer. */
const number = /^[（(]?(\d{1,3}|[A-H])[)）.．、]$/

interface Formulas {
  readonly words: readonly Words[]
  readonly rules: readonly DrawnRule[]
}

interface Formula {
  readonly box: Box
  readonly parts: ReadonlySet<Words>
  /** The height at which its line stands, and its size. */
  readonly y: number
  readonly size: number
}

/** Formulas over several lines become pictures, each in the line of its text. Others can be said with letters. */
export async function withFormulas(
  all: readonly Words[],
  rules: readonly DrawnRule[],
  paint: AreaPainter,
): Promise<Formulas> {
  const level = all.filter(({ text, angle, down, up }) => text.trim() && !(angle || down || up))
  const signs = level.filter((part) => isFormula(part) && !isNumber(part, level))
  const found: Formula[] = []
  for (const seed of signs) {
    if (!isLarge(seed, signs) || found.some(({ parts }) => parts.has(seed))) continue
    const next = grown(seed, signs, level, rules)
    // A sign alone can be written.
    if (next.parts.size > 1 && next.box.bottom - next.box.top > 1.5 * next.size) found.push(next)
  }
  let words = all
  const painted: Formula[] = []
  for (const next of found) {
    const { box, parts, y, size } = next
    const edge = 1
    const area = { left: box.left - edge, top: box.top - edge, right: box.right + edge, bottom: box.bottom + edge }
    // What can't be drawn must not take its text along.
    const picture = await paint(area).catch(() => undefined)
    if (!picture) continue
    painted.push(next)
    // Its neighbour may have taken some.
    const first = words.find((part) => parts.has(part))
    const formula = { text: '\u2061', x: box.left, y, width: box.right - box.left, size, font: '', picture }
    words = words.flatMap((part) => {
      const isBlankWithin =
        !part.text.trim() && part.x > box.left - 1 && part.x < box.right + 1 && isWithin(part.y, box)
      return part === first ? [formula] : parts.has(part) || isBlankWithin ? [] : [part]
    })
  }
  const isOwn = ({ isLevel, at, from, to }: DrawnRule) =>
    painted.some(({ box }) => {
      const [x, y] = isLevel ? [(from + to) / 2, at] : [at, (from + to) / 2]
      return x > box.left - 1 && x < box.right + 1 && isWithin(y, box)
    })
  return { words, rules: painted.length > 0 ? rules.filter((rule) => !isOwn(rule)) : rules }
}

const isWithin = (y: number, { top, bottom }: Box) => y > top - 1 && y < bottom + 1

function isFormula({ text, font }: Words): boolean {
  const plain = text.trim()
  if (/[\u2e80-\uffef]/u.test(plain)) return false
  return mathFont.test(font) || plain.split(/[^\p{L}]+/u).every((word) => word.length < 2 || names.test(word))
}

function isNumber({ text, x, y, size }: Words, all: readonly Words[]): boolean {
  const goesOn = (part: Words) =>
    Math.abs(part.y - y) < size &&
    part.x < x &&
    part.x + part.width > x - 0.8 * size &&
    !/[\u2e80-\uffef]/u.test(part.text)
  return number.test(text.trim()) && !all.some(goesOn)
}

/** Brackets are large where they stand around several lines. */
function isLarge(part: Words, all: readonly Words[]): boolean {
  const text = part.text.trim()
  if (large.test(text)) return true
  if (text === 'lim') return all.some((low) => low.size < 0.8 * part.size && isUnder(low, part))
  if (!bracket.test(text)) return false
  if (hanging.test(part.font)) return true
  const beside = all.filter(({ x, width, size }) => {
    const gap = Math.max(x - part.x - part.width, part.x - x - width)
    return gap > -1 && gap < 1.2 * Math.min(size, part.size)
  })
  if (beside.length > 0 && beside.every(({ size }) => part.size > 1.5 * size)) return true
  const isRow = (way: number) => (low: Words) => {
    const step = way * (middleOf(low) - middleOf(part))
    return step > 0.4 * low.size && step < 1.6 * low.size && low.size > 0.8 * part.size
  }
  // What a usual one stands around begins in its line.
  const isWithin = ({ x }: Words) => (/[([{√|]/.test(text) ? x > part.x : x < part.x)
  const within = beside.filter(isWithin)
  const isInLine = within.some((low) => Math.abs(low.y - part.y) < 0.3 * part.size)
  return !isInLine && within.some(isRow(1)) && within.some(isRow(-1))
}

function isUnder(low: Words, { x, y, width, size }: Words): boolean {
  return low.y > y + 0.3 * size && low.y < y + 1.2 * size && low.x < x + width && low.x + low.width > x
}

/** How far signs reach up and down from the middle of their line, in heights of the text. */
const reaches: readonly (readonly [sign: RegExp, reach: number])[] = [
  [/lim/, 1],
  [/[∫-∳]/u, 1.2],
  [/[∑∏∐⋀-⋃⨀-⨆]/u, 1.4],
  [/./u, 1.15],
]
const pieces = /[\u239b-\u23ad]/
/** The columns of a matrix stand so far from each other, in heights of the text. */
const farthest = 1.5

const middleOf = ({ y, size }: Words) => y - 0.3 * size

/** Takes in what stands beside it, as far up and down as its signs reach. */
function grown(seed: Words, signs: readonly Words[], all: readonly Words[], rules: readonly DrawnRule[]): Formula {
  const isStacked = pieces.test(seed.text)
  const column = isStacked ? signs.filter(({ x, text }) => pieces.test(text) && Math.abs(x - seed.x) < 2) : [seed]
  const stack = column.filter(({ y }) => Math.abs(y - seed.y) < 1.2 * column.length * seed.size)
  const [top, bottom] = [Math.min(...stack.map(({ y }) => y)), Math.max(...stack.map(({ y }) => y))]
  const isHanging = hanging.test(seed.font)
  // The ends of braces are half as high as those of others.
  const span = isStacked ? bottom - top + (/[⎧-⎭]/.test(seed.text) ? 0.9 : 1.8) * seed.size : 0
  const reachOf = ({ text }: Words) => reaches.find(([sign]) => sign.test(text))?.[1] ?? 1
  const usual = signs.filter(({ font, size }) => !hanging.test(font) && size < 1.2 * seed.size).map(({ size }) => size)
  const text = all
    .filter((part) => Math.abs(part.x - seed.x) < 200 && Math.abs(part.y - seed.y) < 60)
    .map(({ size }) => size)
  const size = Math.min(seed.size, middle(text.length > 0 ? text : usual) ?? seed.size)
  // Most stand in the line of a text.
  const guess = isStacked
    ? top + (isHanging ? span / 2 : span / 2 - 0.8 * seed.size)
    : isHanging
      ? seed.y + size
      : middleOf(seed)
  const isLine = (most: number) => (part: Words) => {
    const gap = Math.max(part.x - seed.x - seed.width, seed.x - part.x - part.width)
    const isLevel = part.size > 0.9 * size && !hanging.test(part.font) && Math.abs(middleOf(part) - guess) < most * size
    return part !== seed && isLevel && gap > -1 && gap < 25 * size
  }
  const byDistance = all.toSorted((a, b) => Math.abs(a.x - seed.x) - Math.abs(b.x - seed.x))
  // The lines within a formula stand higher and lower.
  const beside = byDistance.filter((part) => !signs.includes(part)).find(isLine(0.8)) ?? byDistance.find(isLine(0.3))
  const y = beside?.y ?? guess + 0.3 * size
  const axis = y - 0.3 * size
  const parts = new Set(stack)
  let reach = isStacked ? span / 2 - 0.2 * size : reachOf(seed) * size
  let box = { left: seed.x, right: seed.x + seed.width, top: axis - 0.6 * size, bottom: axis + 0.6 * size }
  for (let count = 0; count < parts.size; ) {
    count = parts.size
    for (const part of signs) {
      const own = hanging.test(part.font) ? part.y + (pieces.test(part.text) ? 0.5 : 1) * size : middleOf(part)
      const gap = Math.max(part.x - box.right, box.left - part.x - part.width)
      if (parts.has(part) || gap > farthest * size || Math.abs(own - axis) > reach) continue
      parts.add(part)
      if (isLarge(part, signs) && !pieces.test(part.text)) reach = Math.max(reach, reachOf(part) * size)
      box = around(box, boxOf(part, axis + reach))
    }
  }
  for (const { isLevel, at, from, to } of rules) {
    const isOwn = isLevel && from > box.left - 2 && to < box.right + size && Math.abs(at - axis) < reach + 2
    if (isOwn) box = around(box, { left: from, top: at - 1, right: to, bottom: at + 1 })
  }
  for (const part of stack) box = around(box, boxOf(part, axis + reach))
  // The upper and lower ends of brackets whose middle is among them.
  const ends = [...parts].filter(({ text }) => pieces.test(text)).map(({ x }) => x)
  for (const part of signs) {
    const isOwn = pieces.test(part.text) && ends.some((x) => Math.abs(x - part.x) < 2)
    if (isOwn && isWithin(part.y, box)) parts.add(part)
  }
  return { box, parts, y, size }
}

function boxOf({ x, y, width, size, font }: Words, lowest: number): Box {
  const [top, bottom] = hanging.test(font)
    ? [y, Math.max(y + 0.9 * size, Math.min(y + 2.2 * size, lowest))]
    : [y - 0.8 * size, y + 0.25 * size]
  return { left: x, top, right: x + width, bottom }
}

function middle(sizes: readonly number[]): number | undefined {
  return sizes.toSorted((a, b) => a - b)[Math.floor(sizes.length / 2)]
}

function around(one: Box, other: Box): Box {
  return {
    left: Math.min(one.left, other.left),
    top: Math.min(one.top, other.top),
    right: Math.max(one.right, other.right),
    bottom: Math.max(one.bottom, other.bottom),
  }
}
