import { HeightRule, TableLayoutType, TableRow, WidthType, Table as WordTable } from 'docx'
import { grouped } from '@/core/grouped'
import type { Box } from '../boxes'
import type { Words } from '../words'
import { extent, twips } from '../writing/measures'
import { borderOf } from './borders'
import { contentOf, flushColumnsOf, needsOf, paddingOf, roomsOf, withParagraphs } from './cell_contents'
import type { Look } from './cell_looks'
import { usualMargin, withRoom } from './cell_room'
import type { Cell } from './cells'
import { pictureOfCross } from './crosses'
import type { Stroke } from './drawn_lines'
import type { Table } from './table'
import { wordCell } from './write_cell'

/** A table as Word has it, of the same size. Where the page is too full, its rows are tighter. */
export function wordTable(table: Table, words: readonly Words[], area: Box, tightness: number): WordTable {
  const texts = grouped(words, ({ cell }) => cell)
  const read = table.cells.map((cell) => contentOf(cell, texts.get(cell) ?? []))
  const padding = paddingOf(read)
  const contents = new Map(
    table.cells.map((cell, at) => [cell, withParagraphs(read[at] ?? contentOf(cell, []), padding)]),
  )
  const all = [...contents.values()]
  const flushColumns = flushColumnsOf(all)
  const stroke = strokeOfAll([...table.looks.values()])
  const margin = usualMargin(roomsOf(all))
  const xs = withRoom(table.xs, needsOf(all), area.right - table.right)
  const [{ left, top, right, bottom }] = table.cells as [Cell]
  const cross = table.cross && pictureOfCross(table.cross, right - left, bottom - top)
  const rowsOfCells = grouped(table.cells, ({ row }) => row)
  const rows = table.ys.slice(0, -1).map((top, row) => {
    const height = extent(tightness * ((table.ys[row + 1] ?? top) - top))
    const cells = (rowsOfCells.get(row) ?? []).sort((a, b) => a.column - b.column)
    return new TableRow({
      height: { value: height, rule: HeightRule.ATLEAST },
      // A frame may be as high as a page.
      cantSplit: table.xs.length > 2,
      ...(row < (table.titles ?? 0) && { tableHeader: true }),
      children: cells.map((cell) => {
        const flush = flushColumns.get(cell.column)
        const width = (xs[cell.column + cell.columns] ?? cell.right) - (xs[cell.column] ?? cell.left)
        const inner = table.inner.filter(({ home }) => home === cell)
        return wordCell(
          contents.get(cell) ?? withParagraphs(contentOf(cell, []), padding),
          { padding, margin, width, tightness, flush, hasBorders: !stroke },
          { ...table.looks.get(cell), cross },
          inner.map((other) => {
            const place = { ...other, left: cell.left + margin, right: cell.right - margin }
            return { top: other.top, table: () => wordTable(other, words, place, tightness) }
          }),
        )
      }),
    })
  })
  const widths = xs.slice(1).map((x, at) => extent(x - (xs[at] ?? 0)))
  return new WordTable({
    rows,
    columnWidths: widths,
    width: { size: extent((xs.at(-1) ?? table.right) - table.left), type: WidthType.DXA },
    indent: { size: twips(table.left - area.left), type: WidthType.DXA },
    layout: TableLayoutType.FIXED,
    borders: Object.fromEntries(sides.map((side) => [side, borderOf(stroke)])),
    margins: { left: twips(margin), right: twips(margin), top: 0, bottom: 0 },
  })
}

const sides = ['top', 'bottom', 'left', 'right', 'insideHorizontal', 'insideVertical'] as const

/** The line that all cells have on all sides: a report has a hundred thousand of them. */
function strokeOfAll(looks: readonly Look[]): Stroke | undefined {
  const strokes = looks.flatMap(({ top, bottom, left, right }) => [top, bottom, left, right])
  const [first] = strokes
  const isSame = (other: Stroke | undefined) => other?.thickness === first?.thickness && other?.colour === first?.colour
  return strokes.every(isSame) ? first : undefined
}
