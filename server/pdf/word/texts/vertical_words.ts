import type { Words } from '../words'

/** Words below each other, which are read from top to bottom. */
interface Column {
  readonly words: Words
  readonly middle: number
  readonly top: number
  readonly bottom: number
}

/**
 * Turns what is written from top to bottom into level lines. Several columns beside each other, of which the first stands
 * on the right, become a text from the upper left on.
 */
export function withLevelColumns(all: readonly Words[], pageWidth: number, pageHeight: number): Words[] {
  const level: Words[] = []
  let block: Column[] = []
  const endBlock = () => {
    level.push(...linesOf(block, pageWidth / pageHeight))
    block = []
  }
  for (let at = 0; at < all.length; ) {
    const words = all[at] as Words
    const [column, next] = columnFrom(all, at)
    const last = block.at(-1)
    if (!column) {
      // Blanks stand between columns too.
      if (words.text.trim()) endBlock()
      if (block.length === 0) level.push(words)
      at++
      continue
    }
    if (last && !isBeside(last, column)) endBlock()
    block.push(column)
    at = next
  }
  endBlock()
  return level
}

/** The column that begins with a word, and where those behind it begin. */
function columnFrom(all: readonly Words[], start: number): readonly [column: Column | undefined, next: number] {
  const parts: Column[] = []
  let at = start
  for (; at < all.length; at++) {
    const words = all[at] as Words
    if (parts.length > 0 && !words.text.trim()) continue
    const part = partOf(words)
    const last = parts.at(-1)
    if (!part || (last && !goesOn(last, part))) break
    parts.push(part)
  }
  const [first] = parts
  const last = parts.at(-1)
  const isClose = parts.every(
    (part, at) => at === 0 || part.top - (parts[at - 1]?.bottom ?? 0) < 0.15 * part.words.size,
  )
  // In a narrow cell each character has a line of its own.
  const least = first?.words.down !== undefined ? 1 : isClose ? 2 : 3
  if (!first || !last || parts.length < least) return [undefined, start]
  const text = parts.map((part) => part.words.text).join('')
  return [{ ...first, bottom: last.bottom, words: { ...first.words, text } }, at]
}

/** Programs that have no vertical fonts place each character by itself. */
const alone = /^[\u2014\u2026\u3001-\u30ff\u3400-\u9fff\uf900-\ufaff\uff01-\uff5e]\s*$/u

function partOf(words: Words): Column | undefined {
  const { text, x, y, size, down, cell } = words
  if (cell) return undefined
  if (down !== undefined) return { words, middle: x, top: y, bottom: y + down }
  const top = y - 0.88 * size
  return alone.test(text) ? { words, middle: x + size / 2, top, bottom: top + size } : undefined
}

function goesOn(last: Column, next: Column): boolean {
  const { size } = last.words
  const gap = next.top - last.bottom
  return Math.abs(next.middle - last.middle) < size / 2 && gap > -0.5 * size && gap < 0.8 * size
}

function isBeside(last: Column, next: Column): boolean {
  const step = last.middle - next.middle
  return step > 0.5 * last.words.size && step < 4 * last.words.size && next.top < last.bottom && next.bottom > last.top
}

/** The lines keep the places of their columns, turned, and squeezed into the width of the page. */
function linesOf(columns: readonly Column[], scale: number): Words[] {
  const [first] = columns
  if (!first) return []
  const top = Math.min(...columns.map((column) => column.top))
  const left = columns.length > 1 ? Math.min(72, ...columns.map(({ middle }) => middle)) : first.middle
  return columns.map(({ words, middle, top: start, bottom }) => {
    const { down, ...level } = words
    return {
      ...level,
      x: left + scale * (start - top),
      y: top + words.size + first.middle - middle,
      width: scale * (bottom - start),
    }
  })
}
