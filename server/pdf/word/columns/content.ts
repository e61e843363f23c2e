import type { PlacedPicture } from '../document_picture'
import type { Box, DrawnRule } from '../tables/drawn_lines'
import { type Table, withInner } from '../tables/table'
import type { Words } from '../words'
import type { Card } from './cards'

/** What stands on a page, or in a part of it. */
export interface Content {
  readonly words: readonly Words[]
  readonly pictures: readonly PlacedPicture[]
  readonly tables?: readonly Table[]
  /** Lines that part it, as those under headings do. */
  readonly dividers?: readonly DrawnRule[]
  readonly cards?: readonly Card[]
}

export function boxOfWords({ x, y, width, size, down, up }: Words): Box {
  if (down !== undefined) return { left: x - size / 2, top: y, right: x + size / 2, bottom: y + down }
  if (up !== undefined) return { left: x - size, top: y - up, right: x, bottom: y }
  return { left: x, top: y - 0.8 * size, right: x + width, bottom: y + 0.1 * size }
}

export function boxOfPicture({ x, y, width, height }: PlacedPicture): Box {
  return { left: x, top: y, right: x + width, bottom: y + height }
}

export function boxAround(boxes: readonly Box[]): Box {
  const [first = { left: 0, top: 0, right: 0, bottom: 0 }] = boxes
  return boxes.reduce(
    (all, box) => ({
      left: Math.min(all.left, box.left),
      top: Math.min(all.top, box.top),
      right: Math.max(all.right, box.right),
      bottom: Math.max(all.bottom, box.bottom),
    }),
    first,
  )
}

/** Whether the middle of a box lies in another one. */
export function isIn(inner: Box, { left, top, right, bottom }: Box): boolean {
  const [x, y] = [(inner.left + inner.right) / 2, (inner.top + inner.bottom) / 2]
  return x >= left && x < right && y >= top && y < bottom
}

export function contentWithin(content: Content, box: Box): Content {
  const { words, pictures, tables = [], dividers = [], cards = [] } = content
  const own = tables.filter((table) => isIn(table, box))
  const cells = new Set(withInner(own).flatMap((table) => table.cells))
  return {
    words: words.filter((part) => (part.cell ? cells.has(part.cell) : isIn(boxOfWords(part), box))),
    pictures: pictures.filter((picture) => isIn(boxOfPicture(picture), box)),
    tables: own,
    dividers: dividers.filter(({ from, to, at }) => isIn({ left: from, right: to, top: at, bottom: at }, box)),
    cards: cards.filter((card) => isIn(card, box)),
  }
}
