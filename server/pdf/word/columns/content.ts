import { type Box, isIn } from '../boxes'
import { boxOfPicture, type PlacedPicture } from '../drawings/document_picture'
import type { Remain } from '../drawings/remains'
import type { DrawnRule } from '../tables/drawn_lines'
import { type Table, withInner } from '../tables/table'
import { boxOfWords, type Words } from '../words'
import type { Card } from './cards'

/** What stands on a page, or in a part of it. */
export interface Content {
  readonly words: readonly Words[]
  readonly pictures: readonly PlacedPicture[]
  readonly tables?: readonly Table[]
  /** Lines that part it, as those under headings do. */
  readonly dividers?: readonly DrawnRule[]
  readonly cards?: readonly Card[]
  /** What else is drawn. */
  readonly remains?: readonly Remain[]
}

export function contentWithin(content: Content, box: Box): Content {
  const { words, pictures, tables = [], dividers = [], cards = [], remains = [] } = content
  const own = tables.filter((table) => isIn(table, box))
  const cells = new Set(withInner(own).flatMap((table) => table.cells))
  return {
    words: words.filter((part) => (part.cell ? cells.has(part.cell) : isIn(boxOfWords(part), box))),
    pictures: pictures.filter((picture) => isIn(boxOfPicture(picture), box)),
    tables: own,
    dividers: dividers.filter(({ from, to, at }) => isIn({ left: from, right: to, top: at, bottom: at }, box)),
    cards: cards.filter((card) => isIn(card, box)),
    remains: remains.filter((remain) => isIn(boxOfPicture(remain), box)),
  }
}
