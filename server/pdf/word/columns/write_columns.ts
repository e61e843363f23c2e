import {
  BorderStyle,
  type FileChild,
  HeightRule,
  LineRuleType,
  Paragraph,
  ShadingType,
  Table,
  TableCell,
  TableLayoutType,
  TableRow,
  WidthType,
} from 'docx'
import { areSame, type Box, boxAround } from '../boxes'
import { boxOfPicture } from '../drawings/document_picture'
import { bordersOf } from '../tables/borders'
import { boxOfWords } from '../words'
import { extent, twips } from '../writing/measures'
import type { SideCell, SideTable } from './cells'
import type { Content } from './content'

type Write = (content: Content, area: Box, ground?: string) => FileChild[]

/** Texts side by side, as a table that has only the lines and grounds of its cells. */
export function wordColumns({ columns, rows }: SideTable, area: Box, tightness: number, write: Write): Table {
  const [first, last] = [columns[0], columns.at(-1)]
  const widths = columns.flatMap(({ left, right }, at) => [
    ...(at > 0 ? [left - (columns[at - 1]?.right ?? left)] : []),
    right - left,
  ])
  const isKept = widths.map((width, at) => at % 2 === 0 || width > 1)
  const children = rows.flatMap(({ top, bottom, cells }, at) => {
    const next = rows[at + 1]?.top ?? bottom
    const row = cells.flatMap((cell, place) => {
      const column = columns[place]
      if (!column) return []
      const own = sideCell(cell, { ...column, top, bottom }, column.room, write)
      return place > 0 && isKept[2 * place - 1] ? [emptyCell(), own] : [own]
    })
    const filled = new TableRow({
      height: { value: extent(tightness * (bottom - top)), rule: HeightRule.ATLEAST },
      children: row,
    })
    if (next - bottom < 1) return [filled]
    const gap = new TableRow({
      height: { value: extent(tightness * (next - bottom)), rule: HeightRule.EXACT },
      children: row.map(emptyCell),
    })
    return [filled, gap]
  })
  return new Table({
    rows: children,
    columnWidths: widths.filter((_, at) => isKept[at]).map(extent),
    width: { size: extent((last?.right ?? 0) - (first?.left ?? 0)), type: WidthType.DXA },
    indent: { size: twips((first?.left ?? 0) - area.left), type: WidthType.DXA },
    layout: TableLayoutType.FIXED,
    borders: Object.fromEntries(sides.map((side) => [side, { style: BorderStyle.NONE, size: 0 }])),
    margins: { left: 0, right: 0, top: 0, bottom: 0 },
  })
}

const sides = ['top', 'bottom', 'left', 'right', 'insideHorizontal', 'insideVertical'] as const

function emptyCell(): TableCell {
  return new TableCell({ children: [new Paragraph({ spacing: { line: 20, lineRule: LineRuleType.EXACT } })] })
}

function sideCell({ content, card }: SideCell, box: Box, room: number, write: Write): TableCell {
  const { words, pictures, tables = [] } = content
  const inside = [...words.filter(({ text }) => text.trim()).map(boxOfWords), ...pictures.map(boxOfPicture), ...tables]
  const inner = inside.length > 0 ? boxAround(inside) : box
  // The room beside the texts belongs to the cell, so that new ones get it too.
  const [left, right] = card ? [inner.left - box.left, box.right - inner.right] : [0, room]
  const padding = { left: Math.max(0, left), right: Math.max(0, card ? Math.min(left, right) : right) }
  const area = { ...box, left: box.left + padding.left, right: box.right - padding.right }
  const remains = content.remains?.filter((remain) => !card || !areSame(boxOfPicture(remain), card, 3))
  const children = write({ ...content, remains }, area, card?.ground)
  return new TableCell({
    width: { size: extent(box.right - box.left), type: WidthType.DXA },
    margins: { left: extent(padding.left), right: extent(padding.right), top: 0, bottom: 0 },
    ...(card?.ground && !card.isPainted && { shading: { type: ShadingType.CLEAR, fill: card.ground } }),
    ...(card?.frame && { borders: bordersOf(card.frame) }),
    children: children as (Paragraph | Table)[],
  })
}
