import { type Box, boxAround } from '../boxes'
import type { DrawnRule } from '../tables/drawn_lines'
import { isText, type Words } from '../words'
import { areSigns, bars, closing, growing, operators, type Sign } from './signs'

/** What a line of text can't say: parts above each other between large brackets, or around a large sign. */
export interface Formula {
  readonly box: Box
  readonly words: ReadonlySet<Words>
  /** The lines of its fractions and roots. */
  readonly rules: ReadonlySet<DrawnRule>
  /** The line of the text around it, and this text's size. */
  readonly y: number
  readonly size: number
}

/** In heights of the text: signs that are lower are at home in a line, the others grew with what stands beside them. */
const [low, high] = [1.25, 1.8]
/** How far the middle of a formula lies above its line. */
const axis = 0.25
/** Between a formula's parts. A comma and a new one, or its number, stand further apart. */
const closest = 0.7
/** Fractions that are narrower read well as "1/2". */
const shortest = 2.5
/** The second column behind a brace that has no other half. */
const farthest = 3

const chinese = /[\u2e80-\u9fff\uff00-\uffef]/
const functions =
  /arc|sin|cos|tan|cot|sec|csc|log|lim|max|min|exp|det|sup|inf|gcd|mod|diag|rank|sgn|arg|dim|ker|deg|cov|var/gi
const mathFont = /math|cmmi/i

/** Formulas have no words but names of functions. */
function isProse({ text, font }: Words): boolean {
  return chinese.test(text) || (!mathFont.test(font) && /\p{L}{3}/u.test(text.replace(functions, ' ')))
}

/** The number of a question, or the letter of an answer. */
const mark = /^(\(?\d{1,2}[).．、]|[A-H][.．、])$/

export function findFormulas(all: readonly Words[], rules: readonly DrawnRule[], signs: readonly Sign[]): Formula[] {
  const texts = all.filter(isText)
  const parts = texts.map((words): Part => ({ words, box: boxOf(words, signs), isSign: areSigns(words.text) }))
  let found: Formula[] = []
  const stacks = stacksOf(signs)
  const rooms = roomsOf(stacks)
  const level = rules.filter(({ isLevel }) => isLevel)
  const roots = stacks.filter(({ text }) => text === '√')
  for (const seed of stacks) {
    // Word has roots.
    if (seed.text === '√') continue
    const height = seed.bottom - seed.top
    const isKnown = ({ box }: Formula) =>
      shareOf(seed, box) > 0.5 && seed.left > box.left - 1 && seed.right < box.right + 1
    if (found.some(isKnown)) continue
    const beside = parts.filter(
      (part) => !part.isSign && gapOf(part.box, seed) < 12 * height && shareOf(part.box, seed) > 0.5,
    )
    const size = beside.reduce((most, { words }) => Math.max(most, words.size), 0)
    const isHollow = rooms.some((room) => room.left === seed.left && holdsTwoRows(room, size, parts, level))
    if (size === 0 || height < (isHollow ? 0.7 : operators.test(seed.text) ? 0.9 : low) * size) continue
    // The line of a root may reach into the line of text above it.
    const isNear = (root: Stack) => Math.max(shareOf(root, seed), shareOf(seed, root)) > 0.5
    const own = level.filter((line) => roots.every((root) => !isLineOf(line, root) || isNear(root)))
    const around = (seed: Stack) => formulaAround(seed, size, parts, own, rooms, isHollow)
    const inner = around(seed)
    const formula = (inner && around(wholeFraction(inner, parts, own) ?? seed)) ?? inner
    if (formula) found = [...found.filter(({ words }) => [...words].every((part) => !formula.words.has(part))), formula]
  }
  return found
}

function isLineOf({ at, from }: DrawnRule, root: Box): boolean {
  return Math.abs(from - root.right) < 2 && Math.abs(at - root.top) < 2
}

/** A large sign may stand in one half of a fraction: the line of the text is beside the whole one. */
function wholeFraction({ box, y, size }: Formula, parts: readonly Part[], lines: readonly DrawnRule[]) {
  const line = lines.find(({ at, from, to }) => {
    const isAlong = from < box.left + 2 && to > box.right - 2 && to - from < box.right - box.left + 2 * size
    const isNear = at > box.top - 0.6 * size && at < box.bottom + 0.6 * size
    return isAlong && isNear && Math.abs(at - y + axis * size) > 0.5 * size
  })
  if (!line) return undefined
  const halves = parts.filter((part) => {
    const isNear = Math.abs((part.box.top + part.box.bottom) / 2 - line.at) < box.bottom - box.top + size
    return isNear && part.box.left > line.from - 2 && part.box.right < line.to + 3
  })
  const height = Math.max(0, ...halves.map(({ box }) => Math.max(line.at - box.top, box.bottom - line.at)))
  const isWhole = halves.some(({ box }) => box.bottom < line.at + 1) && halves.some(({ box }) => box.top > line.at - 1)
  return isWhole
    ? { left: line.from, right: line.to, top: line.at - height, bottom: line.at + height, text: '∑' }
    : undefined
}

interface Part {
  readonly words: Words
  readonly box: Box
  readonly isSign: boolean
}

interface Stack extends Box {
  readonly text: string
}

/** Whether brackets hold small rows and nothing on the line, as binomials do. */
function holdsTwoRows(room: Box, size: number, parts: readonly Part[], lines: readonly DrawnRule[]): boolean {
  const y = (room.top + room.bottom) / 2 + axis * size
  const inner = parts.filter(({ box, isSign }) => {
    return !isSign && box.left > room.left && box.right < room.right && shareOf(box, room) > 0.3
  })
  const isOf = ({ at, from, to }: DrawnRule) => at > room.top && at < room.bottom && from > room.left && to < room.right
  const steps = inner.map(({ words }) => (words.y - y) / size)
  const areApart = steps.every((step) => Math.abs(step) > 0.15)
  return areApart && steps.some((step) => step > 0) && steps.some((step) => step < 0) && !lines.some(isOf)
}

const lowerPiece = /[⎝⎠⎣⎦⎨⎩⎬⎭]/

/** Large brackets may consist of pieces above each other, which some fonts call by any names. */
export function stacksOf(signs: readonly Sign[]): Stack[] {
  const stacks: (Stack & { readonly x: number; readonly pieces: number })[] = []
  // How far one reaches from where it was drawn.
  let widest = 0
  for (const sign of signs.toSorted((a, b) => a.x - b.x || a.top - b.top)) {
    // What stands between the ends of a brace may be drawn as lines.
    const gap = lowerPiece.test(sign.text) ? (sign.bottom - sign.top) / 2 : 0.3
    const isAbove = (box: Box) =>
      sign.top < box.bottom + gap && sign.bottom > box.bottom && sign.left < box.right && sign.right > box.left
    let at = stacks.length - 1
    for (let last = stacks[at]; last && !isAbove(last); last = stacks[at])
      at = last.x + widest > sign.left ? at - 1 : -1
    const stack = stacks[at]
    const { x } = stack ?? sign
    const next = stack
      ? {
          ...boxAround([stack, sign]),
          x,
          text: growing.test(stack.text) ? stack.text : sign.text,
          pieces: stack.pieces + 1,
        }
      : { ...sign, pieces: 1 }
    stacks[stack ? at : stacks.length] = next
    widest = Math.max(widest, next.right - x)
  }
  return stacks.filter(({ text, pieces }) => growing.test(text) || pieces > 2)
}

interface Room extends Box {
  /** A brace without another half: what it holds ends somewhere on its right. */
  readonly isOpen?: boolean
}

/** Brackets with all that stands between them, and what stands alone. */
function roomsOf(stacks: readonly Stack[]): Room[] {
  const closed = new Set<Stack>()
  return stacks.flatMap((left, at) => {
    if (closed.has(left)) return []
    const isOther = ({ text }: Stack) => (bars.test(left.text) ? text === left.text : closing.test(text))
    const right = stacks.slice(at + 1).find((next) => {
      const isAlike = Math.abs(next.top - left.top) < 1 && Math.abs(next.bottom - left.bottom) < 1
      return isAlike && next.left > left.right && isOther(next)
    })
    if (!right || closing.test(left.text) || operators.test(left.text))
      return [{ ...left, isOpen: /[{\u23a7-\u23aa\uf8f1-\uf8f4]/.test(left.text) }]
    closed.add(right)
    return [boxAround([left, right])]
  })
}

function formulaAround(
  seed: Stack,
  size: number,
  parts: readonly Part[],
  lines: readonly DrawnRule[],
  rooms: readonly Room[],
  isHollow: boolean,
): Formula | undefined {
  const y = (seed.top + seed.bottom) / 2 + axis * size
  const [found, simple, rules] = [new Set<Part>(), new Set<Part>(), new Set<DrawnRule>()]
  let box: Box = seed
  // As high as its brackets and large signs.
  let core: Box = seed
  let open = Number.POSITIVE_INFINITY
  const isLevel = ({ words }: Part) => Math.abs(words.y - y) < 0.3 * size
  const isSmall = ({ words }: Part) => words.size < 0.85 * size
  const belongs = (part: Part) => {
    const gap = gapOf(part.box, box)
    const share = shareOf(part.box, core)
    if (share > 0.5 && part.box.left > box.left - 1 && part.box.right < box.right + 1) return true
    if (isLevel(part) || part.isSign) return share > 0.5 && gap < closest * size && !isProse(part.words)
    if (share > 0.6) return gap < (part.box.left > open ? farthest : closest) * size
    // What stands right above or below a large sign.
    const isNear = Math.max(part.box.top - core.bottom, core.top - part.box.bottom) < 0.4 * size
    return isSmall(part) && isNear && gap === 0 && part.box.right - part.box.left < 4 * size
  }
  for (let count = -1; count < found.size + rules.size; ) {
    count = found.size + rules.size
    for (const room of rooms) {
      const share = Math.max(shareOf(room, core), shareOf(core, room))
      if (gapOf(room, box) > closest * size || share < 0.5 || room.bottom - room.top < low * size) continue
      box = boxAround([box, room])
      core = { ...core, top: Math.min(core.top, room.top), bottom: Math.max(core.bottom, room.bottom) }
      if (room.isOpen) open = Math.min(open, room.left)
    }
    for (const line of lines) {
      if (rules.has(line)) continue
      const room = { left: line.from, right: line.to, top: line.at - 0.5, bottom: line.at + 0.5 }
      const isWithin = shareOf(room, box) > 0 && line.from > box.left - 1 && line.to < box.right + 1
      const isFraction = Math.abs(line.at - y + axis * size) < 0.15 * size && gapOf(room, box) < closest * size
      const own = parts.filter(({ words, box, isSign }) => {
        const isAlong = box.left > line.from - 2 && box.right < line.to + 3
        // Signs may hang down from their places.
        const middle = isSign ? (box.top + box.bottom) / 2 : words.y - 0.3 * words.size
        return isAlong && Math.abs(middle - line.at) < 1.5 * size
      })
      if (!(isWithin || isFraction) || own.length === 0) continue
      rules.add(line)
      for (const part of own) found.add(part)
      if (line.to - line.from < shortest * size) for (const part of own) simple.add(part)
      box = boxAround([box, room, ...own.map((part) => part.box)])
    }
    for (const part of parts) {
      if (found.has(part) || !belongs(part)) continue
      found.add(part)
      box = boxAround([box, part.box])
    }
  }
  const others = [...found].filter((part) => !isLevel(part) && !part.isSign && !simple.has(part))
  const isOver = others.some((part) => isSmall(part) && gapOf(part.box, seed) === 0)
  const isStacked =
    others.some((part) => !isSmall(part)) ||
    (others.some(({ words }) => words.y < y) && others.some(({ words }) => words.y > y))
  const height = seed.bottom - seed.top
  const isLarge = operators.test(seed.text) && (isOver || height > high * size)
  if (!isLarge && !((isHollow || height > low * size) && isStacked)) return undefined
  // The number of a question stays text.
  const inOrder = [...found].sort((a, b) => a.box.left - b.box.left)
  const first = inOrder.findIndex(({ words }) => !mark.test(words.text.trim()))
  const own = inOrder.slice(first)
  const left = Math.min(seed.left, ...own.map((part) => part.box.left), ...[...rules].map(({ from }) => from))
  return { box: { ...box, left }, words: new Set(own.map(({ words }) => words)), rules, y, size }
}

/** The room of words, and that of the signs among them. */
function boxOf({ text, x, y, width, size }: Words, signs: readonly Sign[]): Box {
  const own = signs.filter((sign) => Math.abs(sign.y - y) < 0.5 && sign.x > x - 0.5 && sign.x < x + width)
  if (own.length > 0 && areSigns(text)) return boxAround(own)
  return boxAround([{ left: x, right: x + width, top: y - 0.78 * size, bottom: y + 0.22 * size }, ...own])
}

function gapOf(own: Box, { left, right }: Box): number {
  return Math.max(own.left - right, left - own.right, 0)
}

/** How much of the height of one lies beside the other. */
function shareOf(own: Box, { top, bottom }: Box): number {
  return (Math.min(own.bottom, bottom) - Math.max(own.top, top)) / (own.bottom - own.top)
}
