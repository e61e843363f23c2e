import { isWithin } from '../boxes'
import { type Table, withInner } from '../tables/table'
import type { SideRow, SideTable } from './cells'
import { type Content, contentWithin } from './content'
import { partsOf } from './parts'

/** A frame around texts side by side, such as a ticket's: what else frames hold, tables have themselves. */
export function framedColumnsOf(table: Table, content: Content): SideTable | undefined {
  const { left, right, xs, cells, cross, looks } = table
  if (xs.length !== 2 || cross) return undefined
  const rows = cells.map((cell): SideRow => {
    const tables = table.inner.filter(({ home }) => home === cell)
    const inner = new Set(withInner(tables).flatMap((part) => part.cells))
    const words = content.words.flatMap((part) => {
      if (part.cell === cell) return [{ ...part, cell: undefined }]
      return part.cell && inner.has(part.cell) ? [part] : []
    })
    const inside = contentWithin({ ...content, tables: [] }, cell)
    const cards = inside.cards?.filter((card) => !isWithin(cell, card, 3))
    const { top, bottom } = cell
    const look = looks.get(cell)
    const card = { left, top, right, bottom, ground: look?.ground, frame: look }
    return { top, bottom, cells: [{ card, content: { ...inside, words, tables, cards } }] }
  })
  const hasColumns = rows.some((row) =>
    row.cells.some((cell) => partsOf(cell.content).some((part) => 'region' in part)),
  )
  return hasColumns ? { columns: [{ left, right, room: 0 }], rows } : undefined
}
