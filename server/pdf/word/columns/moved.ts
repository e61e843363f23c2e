import type { Box } from '../boxes'
import type { PlacedPicture } from '../drawings/document_picture'
import type { Cell } from '../tables/cells'
import { type Table, withInner } from '../tables/table'
import type { Content } from './content'

/** The same content at another place of the page. */
export function movedBy(content: Content, x: number, y: number): Required<Content> {
  const { words, pictures, tables = [], dividers = [], cards = [], remains = [] } = content
  const move = <Kind extends Box>(box: Kind): Kind => ({
    ...box,
    ...{ left: box.left + x, top: box.top + y, right: box.right + x, bottom: box.bottom + y },
  })
  const movePicture = <Kind extends PlacedPicture>(picture: Kind): Kind => {
    return { ...picture, x: picture.x + x, y: picture.y + y }
  }
  const cells = new Map(withInner(tables).flatMap((table) => table.cells.map((cell) => [cell, move(cell)] as const)))
  const cellOf = (cell: Cell) => cells.get(cell) ?? cell
  const moveTable = (table: Table): Table => ({
    ...move(table),
    xs: table.xs.map((place) => place + x),
    ys: table.ys.map((place) => place + y),
    cells: table.cells.map(cellOf),
    looks: new Map([...table.looks].map(([cell, look]) => [cellOf(cell), look])),
    inner: table.inner.map((inner) => ({ ...moveTable(inner), home: cellOf(inner.home) })),
  })
  // Paragraphs of one panel have the same.
  const panels = new Map(
    words.flatMap(({ panel }) => (panel ? [[panel, { ...move(panel), texts: move(panel.texts) }] as const] : [])),
  )
  return {
    words: words.map(({ gaps = [], ...part }) => ({
      ...part,
      ...{ x: part.x + x, y: part.y + y, cell: part.cell && cellOf(part.cell) },
      panel: part.panel && panels.get(part.panel),
      gaps: gaps.map((gap) => ({ ...gap, from: gap.from + x, to: gap.to + x })),
    })),
    pictures: pictures.map(movePicture),
    remains: remains.map(movePicture),
    tables: tables.map(moveTable),
    dividers: dividers.map((rule) => ({ ...rule, at: rule.at + y, from: rule.from + x, to: rule.to + x })),
    cards: cards.map(move),
  }
}
