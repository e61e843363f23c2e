import type { Words } from '../words'
import type { Cell } from './cells'

/** How the texts of a cell run. */
export type Direction = 'level' | 'down' | 'up'

export function directionOf(words: readonly Words[]): Direction {
  const [first] = words
  const kind = first?.down !== undefined ? 'down' : first?.up !== undefined ? 'up' : 'level'
  return words.every(({ down, up }) => (kind === 'down' ? down : kind === 'up' ? up : 0) !== undefined) ? kind : 'level'
}

/** A cell and its words, turned so that these are level. */
export function level(cell: Cell, words: readonly Words[], direction: Direction): readonly [Cell, readonly Words[]] {
  if (direction === 'level') return [cell, words]
  const { left, top, right, bottom } = cell
  if (direction === 'down') {
    const turn = ({ down = 0, x, y, ...part }: Words) => ({ ...part, x: y, y: 0.35 * part.size - x, width: down })
    return [{ ...cell, left: top, top: -right, right: bottom, bottom: -left }, words.map(turn)]
  }
  const turn = ({ up = 0, x, y, ...part }: Words) => ({ ...part, x: -y, y: x, width: up })
  return [{ ...cell, left: -bottom, top: left, right: -top, bottom: right }, words.map(turn)]
}
