import type { Words } from '../words'

/** A letter beside several lines, in heights of these. */
const least = 1.8

/** The big first letter of a text, which some programs draw before all others, becomes a letter of its first line. */
export function withInitials(all: readonly Words[]): readonly Words[] {
  return all.reduce((words, part) => withInitial(words, part), all)
}

function withInitial(all: readonly Words[], initial: Words): readonly Words[] {
  if (!/^\p{L}$/u.test(initial.text.trim())) return all
  const { x, y, width, size } = initial
  // Short notes beside a character tell how it is read.
  const isSmaller = (part: Words) => part.width > 5 * part.size && least * part.size < size
  const beside = all.filter((part) => {
    const gap = part.x - x - width
    return isSmaller(part) && gap > -1 && gap < 1.2 * part.size && part.y > y - size && part.y < y + 0.6 * size
  })
  const [first, ...others] = beside.sort((a, b) => a.y - b.y)
  const last = others.at(-1)
  if (!first || !last || others.some((part) => Math.abs(part.x - first.x) > 1 || part.size !== first.size)) return all
  // Below it the text begins at the border again.
  const step = (last.y - first.y) / others.length
  const goesOn = all.some(
    (part) =>
      part.size === first.size && Math.abs(part.x - x) < 0.2 * size && part.y > last.y && part.y < last.y + 2.5 * step,
  )
  if (!goesOn) return all
  return all.flatMap((part) => {
    if (part === initial) return []
    if (!beside.includes(part)) return [part]
    if (part === first) return [{ ...first, text: initial.text.trim(), x, width: first.x - x, gaps: [] }, first]
    return [{ ...part, x, width: part.x + part.width - x }]
  })
}
