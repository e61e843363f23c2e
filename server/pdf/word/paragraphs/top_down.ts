import { overlap, withLine } from './floats'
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
  const areClear = lines.every((line, at) => {
    const next = lines[at + 1]
    return lines.every((other) => other === line || isClear(line, other, next))
  })
  return areColumns || !areClear ? lines : lines.reduce(withLine, [] as Line[])
}

/** Whether another line stands well above or below one, or beside it, where it cuts no text that goes on below. */
function isClear(line: Line, other: Line, next: Line | undefined): boolean {
  const [way, size] = [Math.abs(line.y - other.y), Math.max(line.size, other.size)]
  if (way > 0.9 * size) return true
  const goesOn =
    next !== undefined &&
    next.y > line.y &&
    next.y < line.y + 2.4 * line.size &&
    Math.abs(next.left - line.left) < 1 &&
    line.right - line.left > 14 * line.size
  return way < 0.3 * size && !overlap(line, other) && !(goesOn && other.left > line.right)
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
