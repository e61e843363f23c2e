import { type Line, lonelyMark, textOf } from './lines'

/**
 * Browsers draw what floats on the right, such as the dates of a résumé, before all that stands on its left, and some the
 * marks of lists after all texts.
 */
export function withFloats(all: readonly Line[]): readonly Line[] {
  const border = all.reduce((most, { right }) => Math.max(most, right), 0)
  const floats = all.filter((line, at) => {
    const isMark = /^.$/u.test(textOf(line).trim()) || lonelyMark.test(textOf(line).trim())
    const isAlone = [all[at - 1], all[at + 1]].every(
      (next) => !next || isLevel(line, next) || Math.abs(next.y - line.y) > 1.9 * line.size,
    )
    const isAtBorder = line.right > border - 2 * line.size && line.right - line.left < 12 * line.size
    if (!isMark && !(isAlone && isAtBorder)) return false
    return all.some((other, place) => {
      const gap = other.left - line.right
      const isBefore = isMark ? place < at && gap >= 0 && gap < 2 * line.size : place > at && other.right < line.left
      return isBefore && isLevel(line, other)
    })
  })
  if (floats.length === 0) return all
  const others = all.filter((line) => !floats.includes(line))
  return floats.reduce(withLine, others)
}

function isLevel(a: Line, b: Line): boolean {
  return Math.abs(a.y - b.y) < Math.max(a.size, b.size) / 2
}

function withLine(rows: Line[], line: Line): Line[] {
  const at = rows.findIndex((row) => isLevel(line, row))
  const row = rows[at]
  if (row) {
    const [first = row.words[0], ...others] = [...row.words, ...line.words].sort((a, b) => a.x - b.x)
    const [left, right] = [Math.min(row.left, line.left), Math.max(row.right, line.right)]
    return rows.with(at, { ...row, words: [first, ...others], left, right })
  }
  const next = rows.findIndex(({ y }) => y > line.y)
  return rows.toSpliced(next < 0 ? rows.length : next, 0, line)
}
