import { hasThreeCells, type Line, lonelyMark, textOf } from './paragraphs'
import type { Words } from './words'

/**
 * Spreadsheets write some cells after all others, such as dates, and their title last. Here each stands in its row, or
 * between the rows by its height. The next column of a page, which is written later too, stays behind.
 */
export function withWholeRows(all: readonly Line[]): readonly Line[] {
  let lines = withFloats(all)
  for (let at = 1; at < lines.length; at++) {
    const [last, next] = [lines[at - 1], lines[at]]
    if (!last || !next || next.y > last.y - 2 * next.size) continue
    const start = startOfRows(lines, at)
    const rows = lines.slice(start, at)
    if (rows.filter(hasThreeCells).length < Math.max(2, rows.length / 2)) continue
    const below = lines.findIndex((line, place) => place >= at && line.y > last.y + last.size)
    const end = below < 0 ? lines.length : below
    const later = lines.slice(at, end)
    if (!later.every((line) => belongsTo(line, rows))) continue
    lines = [...lines.slice(0, start), ...later.reduce(withLine, rows), ...lines.slice(end)]
  }
  return lines
}

/**
 * Browsers draw what floats on the right, such as the dates of a résumé, before all that stands on its left, and some the
 * marks of lists after all texts.
 */
function withFloats(all: readonly Line[]): readonly Line[] {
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

/** Where the lines begin that lead down to a place. */
function startOfRows(lines: readonly Line[], end: number): number {
  let start = end - 1
  while (start > 0 && (lines[start - 1]?.y ?? 0) < (lines[start]?.y ?? 0)) start--
  return start
}

/** It stands over or in the rows, or is a narrow cell beside one. */
function belongsTo(line: Line, rows: readonly Line[]): boolean {
  const table = rows.filter(hasThreeCells)
  const [left, right] = [Math.min(...table.map((row) => row.left)), Math.max(...table.map((row) => row.right))]
  if (line.left > left - line.size && line.right < right + line.size) return !rows.some((row) => overlaps(line, row))
  return line.right - line.left < 12 * line.size && table.some((row) => isLevel(line, row) && !overlaps(line, row))
}

function isLevel(a: Line, b: Line): boolean {
  return Math.abs(a.y - b.y) < Math.max(a.size, b.size) / 2
}

/** Whether words of both would stand at one place. */
function overlaps(a: Line, b: Line): boolean {
  const meet = (one: Words, other: Words) => one.x < other.x + other.width - 1 && other.x < one.x + one.width - 1
  return isLevel(a, b) && a.words.some((one) => b.words.some((other) => meet(one, other)))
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
