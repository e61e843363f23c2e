import { isLevel, overlap, withFloats, withLine } from './floats'
import { hasThreeCells, type Line } from './lines'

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

/** Where the lines begin that lead down to a place. */
function startOfRows(lines: readonly Line[], end: number): number {
  let start = end - 1
  while (start > 0 && (lines[start - 1]?.y ?? 0) < (lines[start]?.y ?? 0)) start--
  return start
}

/** It stands over the rows, or has room in one. */
function belongsTo(line: Line, rows: readonly Line[]): boolean {
  const table = rows.filter(hasThreeCells)
  const [left, right] = [Math.min(...table.map((row) => row.left)), Math.max(...table.map((row) => row.right))]
  const isInside = line.left > left - line.size && line.right < right + line.size
  return isInside && !rows.some((row) => isLevel(line, row) && overlap(line, row))
}
