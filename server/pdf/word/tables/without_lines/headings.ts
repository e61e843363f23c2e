import type { Drawn } from '../drawn_lines'
import { piecesIn, type Row } from './blocks'
import { isFull } from './regions'

/** Reports have several tables below each other, each with a heading on a ground of its own: these are no rows. */
export function cutAtHeadings(rows: readonly Row[], { rules, grounds }: Drawn): (readonly Row[])[] {
  const tables: Row[][] = [[]]
  for (const [at, row] of rows.entries()) {
    if (isHeading(row, rows[at - 1])) tables.push([])
    else tables.at(-1)?.push(row)
  }
  return tables

  /** The table above has ended with a line, and left some room. */
  function isHeading(row: Row, last: Row | undefined): boolean {
    const [text] = piecesIn(row)
    if (!text || !last || isFull(row)) return false
    const height = text.y - 0.35 * text.size
    const ground = grounds.find(({ left, top, right, bottom }) => {
      return left < text.left && right > text.right && top < height && bottom > height
    })
    return rules.some(({ isLevel, at }) => isLevel && ground && at > last.bottom && at < ground.top)
  }
}
