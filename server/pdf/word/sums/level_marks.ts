import type { Box } from '../boxes'
import { isText, type Words } from '../words'
import { stacksOf } from './find_formulas'
import { areSigns, bars, growing, operators, type Sign, signOf } from './signs'

/** In heights of the text: what is further from its line would begin one of its own. */
const highest = 0.4
/** Enough to tell upper marks from lower ones where both follow each other. */
const least = 0.1
/** What has its marks above and below: they become upper and lower ones. */
const spanned = /^(lim|max|min|sup|inf|[=→⟶⇌⇒—–]+)$/

const reaction = /^[=→⟶⇌⇒—–]+$/

/** Small characters beside Chinese and Japanese ones tell how to read them, or stand beside a title. */
const withReadings = /[\u2e80-\u9fff][）》”]?\s*$/

/** Signs that hang from above stand on their lines. */
export function withSignsOnLines(all: readonly Words[], signs: readonly Sign[]): readonly Words[] {
  const stacks = stacksOf(signs)
  return all.flatMap((part) => onLine(part, signs, stacks))
}

/** Upper and lower marks at one place follow each other, as in SO₄²⁻. */
export function withLevelMarks(all: readonly Words[]): Words[] {
  const words = [...all]
  for (let at = 0; at < words.length; at++) {
    const base = words[at]
    if (!base || !isText(base) || withReadings.test(base.text)) continue
    const isMark = (part: Words) => part.size < 0.85 * base.size && Math.abs(part.y - base.y) < 1.6 * base.size
    const isSpanned = spanned.test(base.text.trim()) || operators.test(signOf(base.text))
    const isOver = (part: Words) => {
      const middle = part.x + part.width / 2
      // Those of "lim" may be wider than it, and "=" stands close to others' marks.
      const slack = /\p{L}/u.test(base.text) ? 0.5 * base.size : 0
      const isAlong = middle > base.x - slack && middle < base.x + base.width + slack
      return isSpanned && isAlong && Math.abs(part.y - base.y) > 0.5 * base.size
    }
    let start = at
    while (isNear(words[start - 1], isOver, isMark)) start--
    let end = at + 1
    let right = base.x + base.width
    const follows = (part: Words) => {
      const isNext = part.x > base.x + base.width - 0.3 * base.size && part.x < right + 0.3 * base.size
      if (isNext) right = Math.max(right, part.x + part.width)
      // Those of large brackets stand higher.
      return isNext && Math.abs(part.y - base.y) < (growing.test(signOf(base.text)) ? 1.6 : 1.2) * base.size
    }
    while (isNear(words[end], (part) => isOver(part) || follows(part), isMark)) end++
    const marks = [...words.slice(start, at), ...words.slice(at + 1, end)].filter(({ text }) => text.trim())
    if (marks.length === 0) continue
    if (reaction.test(base.text.trim()) && marks.some(isOver)) {
      words.splice(start, end - start, withCondition(base, marks))
      at = start
      continue
    }
    words.splice(start, end - start, base, ...inOrder(marks, base, marks.some(isOver)))
    at = start + marks.length
  }
  return words
}

function withCondition(base: Words, marks: readonly Words[]): Words {
  const { text, y, size } = base
  const over = marks.filter((part) => part.y < y)
  const under = marks.filter((part) => part.y >= y)
  const [up, down] = [1.6 * size, under.length > 0 ? size : 0.2 * size]
  const all = [...over, base, ...under].map((part) => part.text.trim()).join('')
  return { ...base, text: all, formula: { sign: text.trim(), over, under, up, down } }
}

function isNear(part: Words | undefined, belongs: (part: Words) => boolean, isMark: (part: Words) => boolean): boolean {
  return part !== undefined && !part.picture && (!part.text.trim() || (isMark(part) && belongs(part)))
}

/** The lower ones first, where both begin at one place. */
function inOrder(marks: readonly Words[], base: Words, isOver: boolean): readonly Words[] {
  const { size, y } = base
  const upper = marks.filter((part) => part.y < y - least * size)
  const lower = marks.filter((part) => !upper.includes(part))
  const startOf = (parts: readonly Words[]) => Math.min(...parts.map(({ x }) => x))
  const areBoth = upper.length > 0 && lower.length > 0 && Math.abs(startOf(upper) - startOf(lower)) < 0.4 * size
  // Beside a large bracket they are higher than others.
  const isHigh = growing.test(signOf(base.text))
  const limit = areBoth ? least : isHigh || isOver ? highest : Number.POSITIVE_INFINITY
  const placed = (part: Words) => ({ ...part, y: y + size * Math.max(-limit, Math.min(limit, (part.y - y) / size)) })
  if (!areBoth && !isOver) return marks.map(placed)
  const start = isOver ? base.x + base.width : startOf(marks)
  const end = isOver ? start : Math.max(...marks.map(({ x, width }) => x + width))
  const ordered = [...lower, ...upper]
  const unit = (end - start) / ordered.reduce((sum, { width }) => sum + width, 0)
  let x = start
  return ordered.map((part) => {
    const next = { ...placed(part), x, width: unit * part.width }
    x += next.width
    return next
  })
}

/** Roots find their lines where they hang. Of the pieces of a bracket one is enough. */
function onLine(part: Words, signs: readonly Sign[], stacks: readonly Box[]): readonly Words[] {
  const { text, x, y, width, size } = part
  if (!areSigns(text) || signOf(text) === '√') return [part]
  const sign = signs.find((sign) => Math.abs(sign.y - y) < 0.5 && sign.x > x - 0.5 && sign.x < x + width)
  const stack =
    sign &&
    stacks.find(
      (box) => sign.left >= box.left && sign.right <= box.right && sign.top >= box.top && sign.bottom <= box.bottom,
    )
  if (!stack) return [part]
  if (bars.test(signOf(text)) && sign.top > stack.top + 0.1) return []
  const line = (stack.top + stack.bottom) / 2 + 0.25 * size
  return [Math.abs(line - y) > 0.3 * size ? { ...part, y: line } : part]
}
