import { isLevel, overlap, withLine } from './floats'
import type { Line } from './lines'

/**
 * Browsers and others draw some lines before or after all that stands around them, such as a signature or what stands at
 * the right border. Where no columns stand side by side, the height of each line tells its place.
 */
export function topDown(lines: readonly Line[]): readonly Line[] {
  const runs: Line[][] = []
  for (const line of lines) {
    const run = runs.at(-1)
    if (run && line.y > (run.at(-1)?.y ?? 0) - line.size / 2) run.push(line)
    else runs.push([line])
  }
  if (runs.length < 2) return lines
  const areColumns = runs.some((run, at) => runs.slice(0, at).some((earlier) => areSideBySide(earlier, run)))
  const isClear = lines.every(
    (line, at) => !lines.slice(at + 1).some((next) => isLevel(line, next) && overlap(line, next)),
  )
  return areColumns || !isClear ? lines : lines.reduce(withLine, [] as Line[])
}

/** Whether several lines of each stand beside those of the other. */
function areSideBySide(one: readonly Line[], other: readonly Line[]): boolean {
  const [left, right] = [linesBeside(one, other), linesBeside(other, one)]
  if (left.length < 2 || right.length < 2) return false
  const endOf = (part: readonly Line[]) => Math.max(...part.map((line) => line.right))
  const startOf = (part: readonly Line[]) => Math.min(...part.map((line) => line.left))
  return endOf(left) < startOf(right) || endOf(right) < startOf(left)
}

function linesBeside(part: readonly Line[], other: readonly Line[]): readonly Line[] {
  const [first, last] = [other[0], other.at(-1)]
  return part.filter(({ y, size }) => first && last && y > first.y - size / 2 && y < last.y + size / 2)
}
