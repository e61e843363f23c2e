import type { DrawnRule } from './tables/drawn_lines'
import type { Words } from './words'

/** In points: longer lines part texts. */
const [shortest, longest] = [2, 200]
/** Drawings and tables have more. */
const most = 400

/** How far the line of a fraction lies above that on which the text around it stands, in heights of this text. */
const axis = 0.25

/**
 * What stands above and below the line of a fraction, written as "1/2" in the line of the text beside it. The other lines
 * remain.
 */
export function withFractions(drawn: readonly Words[], rules: readonly DrawnRule[]) {
  let words: readonly Words[] = drawn.map(withLevelRoot)
  const lines = rules.filter(({ isLevel, from, to }) => isLevel && to - from > shortest && to - from < longest)
  const used = new Set<DrawnRule>()
  for (const line of lines.length > most ? [] : lines) {
    const written = withFraction(words, line)
    if (!written) continue
    words = written
    used.add(line)
  }
  return { words, rules: rules.filter((rule) => !used.has(rule)) }
}

/** Fonts for formulas have roots that hang from their upper end. */
function withLevelRoot(words: Words, at: number, all: readonly Words[]): Words {
  const next = all[at + 1]
  const isHanging = words.text === '√' && next && next.y > words.y && next.y < words.y + 1.3 * words.size
  return isHanging && Math.abs(words.x + words.width - next.x) < 2 ? { ...words, y: next.y } : words
}

function withFraction(words: readonly Words[], { at, from, to }: DrawnRule): Words[] | undefined {
  const near = words.filter(({ y, size, text }) => text.trim() && Math.abs(y - at) < 1.5 * size)
  const beside = near.find(({ x, y, width, size }) => {
    const isNext = Math.min(Math.abs(x + width - from), Math.abs(x - to)) < 1.5 * size
    return isNext && Math.abs(y - at - axis * size) < 0.12 * size
  })
  const within = near.filter((part) => part.x > from - 1 && endOf(part) < to + 2)
  const above = within.filter(({ y, size }) => at - y > 0.1 * size && at - y < 1.2 * size)
  const below = within.filter(({ y, size }) => y - at > 0.5 * size && y - at < 1.3 * size)
  const [first] = above
  if (!beside || !first || below.length === 0) return undefined
  const slash = { ...first, text: '/', y: beside.y, gaps: [] }
  const parts = [...onLine(above, beside.y, /.[+−–-]/), slash, ...onLine(below, beside.y, /^(?!\d+$)../u)]
  const unit = (to - from) / parts.reduce((sum, { text }) => sum + text.length, 0)
  let end = from
  const placed = parts.map((part) => {
    const x = end
    end += unit * part.text.length
    return { ...part, x, width: end - x }
  })
  const old = new Set([...above, ...below])
  const place = words.findIndex((part) => old.has(part))
  return [...words.slice(0, place), ...placed, ...words.slice(place).filter((part) => !old.has(part))]
}

/** Without the blanks at its end. */
function endOf({ text, x, width }: Words): number {
  return x + (width * text.trimEnd().length) / text.length
}

/** Moves one half of a fraction to a line, in brackets where it would be misread without them. */
function onLine(parts: readonly Words[], line: number, needsBrackets: RegExp): readonly Words[] {
  const main = parts.reduce((most, next) => (next.size > most.size ? next : most))
  const moved = parts.map((part) => ({ ...part, text: part.text.trim(), y: line + part.y - main.y, gaps: [] }))
  if (!needsBrackets.test(moved.map(({ text }) => text).join(''))) return moved
  const bracket = { ...main, y: line, gaps: [] }
  return [{ ...bracket, text: '(' }, ...moved, { ...bracket, text: ')' }]
}
