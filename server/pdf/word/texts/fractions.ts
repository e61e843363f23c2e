import { drawing } from '../fonts/complete_fonts'
import type { DrawnRule } from '../tables/drawn_lines'
import { largestOf, type Words } from '../words'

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
  const lines = rules.filter(({ isLevel, from, to }) => isLevel && to - from > shortest && to - from < longest)
  if (lines.length > most) return { words, rules: [...rules] }
  for (const root of drawn.filter(({ text }) => text === '√')) {
    const line = lines.find(({ at, from }) => {
      const isNext = Math.abs(from - root.x - root.width) < 2
      return isNext && at > root.y - 1.1 * root.size && at < root.y + 0.3 * root.size
    })
    if (line) use(line, withRoot(words, root, line))
  }
  for (const line of lines) if (!used.has(line)) use(line, withFraction(words, line))
  return { words, rules: rules.filter((rule) => !used.has(rule)) }
}

/** More than a number or a letter would be misread without brackets. */
const isLong = /^(?!\d+$)../u

/** Fonts for formulas have roots that hang from their upper end. */
function withRoot(words: readonly Words[], root: Words, { at, from, to }: DrawnRule): Words[] | undefined {
  const under = words.filter(({ text, x, y }) => {
    return text.trim() && x > from - 1 && x < to - 1 && y > at && y < at + 1.4 * root.size
  })
  // A text may go on behind the root.
  const isWhole = under.every(({ x, width }) => x + width < to + 3)
  const within = isWhole ? under : under.slice(0, 1)
  const [first, last] = [within[0], within.at(-1)]
  if (!first || !last) return undefined
  const { y } = largestOf(within)
  const needsBrackets = isWhole && isLong.test(within.map(({ text }) => text.trim()).join(''))
  const bracket = (text: string, x: number) => (needsBrackets ? [{ ...root, text, x, y, width: 0 }] : [])
  return words.flatMap((part) => [
    ...(part === first ? bracket('(', part.x) : []),
    part === root ? { ...root, y } : part,
    ...(part === last ? bracket(')', part.x + part.width) : []),
  ])
}

function withFraction(words: readonly Words[], { at, from, to }: DrawnRule): Words[] | undefined {
  const beside = words.find(({ x, y, width, size, text }) => {
    const isNext = Math.min(Math.abs(x + width - from), Math.abs(x - to)) < 1.5 * size
    return isNext && y - at > lowest * size && y - at < highest * size && text.trim()
  })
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
  const written: Words = { ...slash, text, x: from, width: to - from, ...(!text.includes(drawing) && { fraction }) }
  const old = new Set([...above, ...below])
  const place = words.findIndex((part) => old.has(part))
  return [...words.slice(0, place), written, ...words.slice(place).filter((part) => !old.has(part))]
}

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
