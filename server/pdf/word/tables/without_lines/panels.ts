import { bandsOf, type Item } from '../../columns/bands'
import { columnsOf, regionsOf } from '../../columns/regions'
import type { Piece } from './pieces'

/** Lines of a text are longer than most cells, in heights of the text. */
const leastWidth = 12

/**
 * Texts side by side that have lines or rows of their own, such as two lists of a menu: each column was written for
 * itself, and a table stands within one of them.
 */
export function panelsOf(all: readonly Piece[]): (readonly Piece[])[] {
  const texts = all.map(({ left, right, y, size, order, words }): Item => {
    const text = words.map((part) => part.text).join(' ')
    return { left, right, top: y - 0.8 * size, bottom: y + 0.1 * size, size, first: order, last: order, text }
  })
  // Regions may hold copies of them.
  const pieces = new Map(texts.map((item, at) => [placeOf(item), all[at]]))
  // Rows written one by one are those of a single table.
  const panels = regionsOf(texts).flatMap(({ rows, gutters }) =>
    rows.flatMap(({ items }) => {
      const columns = columnsOf(items, gutters).filter(({ length }) => length > 0)
      return columns.length > 1 && columns.every(hasOwnRows) ? columns : []
    }),
  )
  const found = panels.map((items) => items.flatMap((item) => pieces.get(placeOf(item)) ?? []))
  const taken = new Set(found.flat())
  return [all.filter((piece) => !taken.has(piece)), ...found].filter(({ length }) => length > 0)
}

const placeOf = ({ left, top }: Item) => `${left} ${top}`

/** The cells of a single column have a text each, which seldom goes on over several lines. */
function hasOwnRows(items: readonly Item[]): boolean {
  const lines = bandsOf(items)
  const own = lines.filter((line) => {
    const sizes = line.items.map(({ size }) => size)
    return line.items.length > 1 || line.right - line.left > leastWidth * Math.max(...sizes)
  })
  return own.length > 1 && own.length > lines.length / 3
}
