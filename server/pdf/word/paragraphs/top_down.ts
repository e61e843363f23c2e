import { isLevel, overlap, withLine } from './floats'
import type { Line } from './lines'

/**
 * Browsers and others draw some lines before or after all that stands around them, such as a signature or what stands at
 * the right border. Where no columns stand side by side, the height of each line tells its place.
 */
export function topDown(lines: readonly Line[]): readonly Line[] {
  const isBack = (line: Line, at: number) => at > 0 && line.y < (lines[at - 1]?.y ?? 0) - line.size / 2
  if (!lines.some(isBack)) return lines
  const rows: [Line, ...Line[]][] = []
  for (const line of lines.toSorted((a, b) => a.y - b.y)) {
    const row = rows.at(-1)
    if (row?.some((other) => isLevel(line, other))) row.push(line)
    else rows.push([line])
  }
  const areColumns = rows.some((row, at) => row.length > 1 && (rows[at + 1]?.length ?? 0) > 1)
  const isClear = rows.every((row) => !row.some((line, at) => row.slice(at + 1).some((next) => overlap(line, next))))
  return areColumns || !isClear ? lines : lines.reduce(withLine, [] as Line[])
}
