import { drawing, unknownCharacter } from '../fonts/complete_fonts'
import type { DrawnRule } from '../tables/drawn_lines'
import { cutAtGap, largestOf, type Words } from '../words'

/** In points: longer lines part texts. */
const [shortest, longest] = [2, 200]
/** Drawings and tables have more. */
const most = 400

/** How far the line of a fraction lies above that on which the text around it stands, in heights of this text. */
const [lowest, highest] = [0.13, 0.48]

/**
 * What stands above and below the line of a fraction, written as "1/2" in the line of the text beside it, and roots as
 * "√2". The other lines remain.
 */
export function withFractions(drawn: readonly Words[], rules: readonly DrawnRule[]) {
  let words = drawn
  const used = new Set<DrawnRule>()
  const use = (line: DrawnRule, written: readonly Words[] | undefined) => {
    if (written) used.add(line)
    words = written ?? words
  }
  const sides = rules.filter(({ isLevel }) => !isLevel)
  // What stands within another fraction or root comes first. A line from one side of a cell to the other parts cells.
  const lines = rules
    .filter(({ isLevel, from, to }) => isLevel && to - from > shortest && to - from < longest)
    .filter(({ at, from, to }) => {
      return ![from, to].every((end) =>
        sides.some((side) => Math.abs(side.at - end) < 1 && side.from < at + 1 && side.to > at - 1),
      )
    })
    .sort((a, b) => a.to - a.from - b.to + b.from)
  if (lines.length > most) return { words, rules: [...rules] }
  for (const line of lines) {
    const root = words.find((part) => part.text === '√' && isRootOf(part, line))
    use(line, root ? withRoot(words, root, line) : withFraction(words, line))
  }
  return { words, rules: rules.filter((rule) => !used.has(rule)) }
}

function isRootOf({ x, y, width, size }: Words, { at, from }: DrawnRule): boolean {
  return Math.abs(from - x - width) < 2 && at > y - 1.1 * size && at < y + 0.3 * size
}

/** More than a number or a letter would be misread without brackets. */
const isLong = /^(?!\d+$)../u

/** Fonts for formulas have roots that hang from their upper end. */
function withRoot(all: readonly Words[], root: Words, { at, from, to }: DrawnRule): Words[] | undefined {
  const isAlong = ({ text, x, y }: Words) => text.trim() !== '' && x > from - 1 && x < to - 1 && y > at
  // It is as high as the fractions in it.
  const heights = all.flatMap((part) => {
    const up = part.formula?.up ?? 0
    return isAlong(part) && part.y - up < at + 0.4 * root.size ? [up] : []
  })
  const bottom = at + 0.4 * root.size + Math.max(root.size, ...heights)
  const isUnder = (part: Words) => isAlong(part) && part.y < bottom
  const words = all.flatMap((part) => (isUnder(part) ? cutAt(part, to) : [part]))
  const under = inOrder(words.filter(isUnder))
  if (under.length === 0) return undefined
  const { y, size } = largestOf(under)
  const degree = words.find((part) => {
    const isBefore = part.x > root.x - 0.6 * size && part.x + part.width < from + 1
    return isBefore && part.size < 0.75 * size && part.y < y && part.y > at - size && /^[\dn]$/.test(part.text.trim())
  })
  const text = under.map((part) => part.text.trim()).join('')
  const needsBrackets = isLong.test(text)
  const written: Words = {
    ...root,
    ...{ text: needsBrackets ? `√(${text})` : `√${text}`, y, size, width: to - root.x },
    ...(isFormula(text) && {
      formula: {
        ...{ under, degree: degree?.text.trim() },
        up: y - at + 1,
        down: Math.max(...under.map((part) => part.y + 0.2 * part.size)) - y,
      },
    }),
  }
  const old = new Set([...under, degree])
  return words.flatMap((part) => (part === root ? [written] : old.has(part) ? [] : [part]))
}

/** What goes on behind the line of a root is a text of its own. */
function cutAt(words: Words, end: number): readonly Words[] {
  const { text, x, width, gaps = [] } = words
  if (x + width < end + 3) return [words]
  const gap = gaps.find(({ from }) => from > end - 2)
  const isAtGap = gap && gap.from < end + 3
  if (isAtGap) return cutAtGap(words, gap)
  const length = Math.max(1, Math.round((text.length * (end - x)) / width))
  const middle = x + (width * length) / text.length
  return [
    { ...words, text: text.slice(0, length), width: middle - x, gaps: [] },
    { ...words, text: text.slice(length), x: middle, width: x + width - middle, gaps: [] },
  ]
}

function withFraction(words: readonly Words[], { at, from, to }: DrawnRule): Words[] | undefined {
  const isNext = ({ x, width, size }: Words) => Math.min(Math.abs(x + width - from), Math.abs(x - to)) < 1.5 * size
  const isLevel = ({ y, size }: Words) => y - at > lowest * size && y - at < highest * size
  const hanging = words.find(({ text, x, y, width }) => text === '√' && Math.abs(from - x - width) < 3 && y < at)
  // Under a root nothing else may stand beside it.
  const beside =
    words.find((part) => part.text.trim() && isNext(part) && isLevel(part)) ??
    (hanging && { ...hanging, y: at + 0.25 * hanging.size })
  const farthest = 1.3 * (beside?.size ?? 0)
  const within = words.filter((part) => part.x > from - 1 && endOf(part) < to + 2 && part.text.trim())
  const above = within.filter(({ y, size }) => at - y > 0.05 * size && at - y < farthest)
  const below = within.filter(({ y, size }) => y - at > 0.5 * size && y - at < farthest)
  const [first] = above
  if (!beside || !first || below.length === 0) return undefined
  const size = Math.max(beside.size, largestOf(above).size)
  const slash = { ...first, text: '/', y: beside.y, size, gaps: [] }
  const line = { y: beside.y, size }
  const text = [...onLine(above, line, /.[+−–-]/), slash, ...onLine(below, line, isLong)]
    .map((part) => part.text)
    .join('')
  const fraction = {
    above: inOrder(above),
    below: inOrder(below),
    up: beside.y - Math.min(...above.map((part) => part.y - 0.8 * part.size)),
    down: Math.max(...below.map((part) => part.y + 0.2 * part.size)) - beside.y,
  }
  const written: Words = {
    ...slash,
    text,
    x: from,
    width: to - from,
    ...(isFormula(text) && { formula: fraction }),
  }
  const old = new Set([...above, ...below])
  const place = words.findIndex((part) => old.has(part))
  return [...words.slice(0, place), written, ...words.slice(place).filter((part) => !old.has(part))]
}

/** Commands of programs are none, nor what has no name. */
const isFormula = (text: string) => ![drawing, unknownCharacter, '\\'].some((sign) => text.includes(sign))

const inOrder = (words: readonly Words[]) => words.toSorted((a, b) => a.x - b.x)

/** Without the blanks at its end. */
function endOf({ text, x, width }: Words): number {
  return x + (width * text.trimEnd().length) / text.length
}

/** Moves one half of a fraction to a line, in its size, and in brackets where it would be misread without them. */
function onLine(parts: readonly Words[], line: Pick<Words, 'y' | 'size'>, needsBrackets: RegExp): readonly Words[] {
  const main = largestOf(parts)
  const scale = line.size / main.size
  const moved = parts.map((part) => {
    return { ...part, text: part.text.trim(), y: line.y + scale * (part.y - main.y), size: scale * part.size, gaps: [] }
  })
  if (!needsBrackets.test(moved.map(({ text }) => text).join(''))) return moved
  const bracket = { ...main, ...line, gaps: [] }
  return [{ ...bracket, text: '(' }, ...moved, { ...bracket, text: ')' }]
}
