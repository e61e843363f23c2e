import { type Line, textOf } from './lines'

/** Where the lines of a column end at the latest, if enough do to tell. */
export function endOfColumn(block: readonly Line[], all: readonly Line[], pageWidth: number): number | undefined {
  const [first] = block
  if (!first) return undefined
  const { size, words } = first
  const [{ panel }] = words
  if (panel) return panel.right - panel.texts.left + panel.left
  const [left, right] = [Math.min(...block.map((line) => line.left)), Math.max(...block.map((line) => line.right))]
  const bottom = block.at(-1)?.y ?? first.y
  const isBeside = (line: Line) => line.left > right && line.y > first.y - 3 * size && line.y < bottom + 3 * size
  const next = all.reduce((least, line) => (isBeside(line) ? Math.min(least, line.left) : least), pageWidth)
  const ends = all
    .filter((line) => Math.abs(line.left - left) < 4 * size && line.right < next)
    .map((line) => line.right)
    .sort((a, b) => b - a)
  // Some may run out over the border, where most lines end.
  let last = 0
  const near = ends.map((end, at) => {
    while ((ends[last + 1] ?? Number.NEGATIVE_INFINITY) > end - size) last++
    return last - at + 1
  })
  const most = Math.max(...near)
  const end = most > 2 ? ends[near.indexOf(most)] : undefined
  if (next < pageWidth) return end
  const margin = all.reduce((least, line) => Math.min(least, line.left), pageWidth)
  return Math.max(end ?? 0, pageWidth - margin)
}

const mark = /[，、；：。！？…,;:.!?]["”’」』）)]?$/
const endOfSentence = /[。！？；…!?;]["”’」』）)]?$/
const inSentence = /[，。；！？]|[a-z][,.;] /

/**
 * Whether each line ends where its author wants it, as those of lists, addresses and poems do, though the longest of them
 * left no room to the others. A text that flows breaks in the midst of a sentence.
 */
export function endFreely(block: readonly Line[], endOfColumn: number): boolean {
  const texts = block.map((line) => textOf(line).trim())
  const size = block[0]?.size ?? 0
  const border = Math.max(...block.map(({ right }) => right))
  if (texts.length < 2 || border > endOfColumn - 2 * size) return false
  // A word that goes on, or what only follows another one.
  if (texts.slice(1).some((text) => /^[\p{Ll}，。、；：！？）》”]/u.test(text))) return false
  // Nothing tells why a text should end so early, unless most lines do at one place.
  const full = block.slice(0, -1).filter(({ right }) => right > border - 1.5 * size)
  const left = block[0]?.left ?? 0
  const isFar = border < Math.min(left + 25 * size, (left + endOfColumn) / 2)
  if (texts.length > 2 && isFar && full.length < texts.length / 2) return true
  const end = texts.length > 2 ? mark : endOfSentence
  const isPoem = texts.length > 3 && texts.every((text) => /^\p{Lu}/u.test(text))
  return isPoem || texts.slice(0, -1).every((text) => end.test(text)) || !texts.some((text) => inSentence.test(text))
}
