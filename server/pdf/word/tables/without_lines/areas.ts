import type { Piece } from './pieces'

/** Lines of a text are longer than most cells, in heights of the text. */
const leastWidth = 15
/** Cells of several lines stand beside each other too. */
const highestCell = 10
/** Plots and sheets may jump up after each text. */
const mostParts = 40

/** The columns of a page are written one after the other, and a table stands within one of them. */
export function areasOf(all: readonly Piece[]): Piece[][] {
  const parts: Piece[][] = []
  for (const next of all) {
    const part = parts.at(-1)
    const last = part?.at(-1)
    if (part && last && next.y > last.y - highestCell * next.size) part.push(next)
    else parts.push([next])
  }
  if (parts.length > mostParts) return [[...all]]
  const areas: Piece[][] = []
  for (const part of parts) {
    const same = areas.filter((area) => !areBeside(area, part))
    const rest = areas.filter((area) => !same.includes(area))
    areas.splice(0, areas.length, ...rest, [...same.flat(), ...part])
  }
  return areas
}

/** Whether both are texts with room between them from top to bottom. */
function areBeside(one: readonly Piece[], other: readonly Piece[]): boolean {
  const [left, right] = [level(one, other), level(other, one)].sort((a, b) => startOf(a) - startOf(b))
  const isText = (pieces: readonly Piece[]) =>
    pieces.some((piece) => piece.right - piece.left > leastWidth * piece.size)
  if (!left?.length || !right?.length || !isText(one) || !isText(other)) return false
  return Math.max(...left.map((piece) => piece.right)) < startOf(right)
}

const startOf = (pieces: readonly Piece[]) => Math.min(...pieces.map(({ left }) => left))

/** What stands between the top and the bottom of others. */
function level(pieces: readonly Piece[], others: readonly Piece[]): Piece[] {
  const ys = others.map(({ y }) => y)
  const [top, bottom] = [Math.min(...ys), Math.max(...ys)]
  return pieces.filter(({ y }) => y > top - 1 && y < bottom + 1)
}
