import type { Words } from '../../words'
import type { Cell, Grid } from '../cells'
import { type Drawn, isWithin } from '../drawn_lines'
import { alignedShare } from './alignment'
import { areasOf } from './areas'
import { blocksOf, cellsOfText, piecesIn, rowsOf } from './blocks'
import { isCode } from './code'
import { isOtherText } from './other_texts'
import { type Piece, piecesOf } from './pieces'
import { columnsIn, isFull, leastCells, regionsOf } from './regions'
import { tableOfTexts, type UnlinedTable } from './table_of_texts'

interface WithGrids {
  /** All words, those of tables with their cells. */
  readonly words: readonly Words[]
  readonly grids: readonly Grid[]
}

/** Finds the tables that have no lines between their cells, as spreadsheets print them, by their texts. */
export function withUnlinedTables(all: readonly Words[], drawn: Drawn): WithGrids {
  const { pieces, partsOf } = piecesOf(all)
  const tables = pieces.length > mostTexts ? [] : tablesOf(pieces, drawn)
  const cellOf = new Map(tables.flatMap((table) => [...table.cellOf]))
  const words = all.flatMap((whole) => {
    const parts = partsOf.get(whole) ?? []
    return parts.some((part) => cellOf.has(part)) ? parts.map((part) => ({ ...part, cell: cellOf.get(part) })) : [whole]
  })
  return { words, grids: tables.map(({ grid }) => grid) }
}

function tablesOf(texts: readonly Piece[], drawn: Drawn): UnlinedTable[] {
  const regions = areasOf(texts).flatMap((area) => regionsOf(rowsOf(blocksOf(area))))
  return regions.flatMap((rows) => {
    const full = rows.filter(isFull)
    const columns = columnsIn(rows)
    const pieces = rows.flatMap(piecesIn)
    if (columns.length < leastCells || alignedShare(rows, rows) < leastAligned) return []
    if (isOtherText(rows, full, columns) || isCode(pieces, texts)) return []
    // Lists that stand side by side have room behind their texts.
    if (cellsOfText(pieces, columns).length > 1.2 * rows.flatMap(({ blocks }) => blocks).length) return []
    const table = tableOfTexts(pieces, columns, drawn.rules)
    // Plots have curves.
    const isPlot = table && drawn.others.filter((other) => isWithin(other, table.grid, 1)).length > 2
    return table && !isPlot && hasWords(table) ? [table] : []
  })
}

/** Most cells say something: those of formulas, answer sheets and diagrams are empty, or have a single letter or sign. */
function hasWords({ grid, cellOf }: UnlinedTable): boolean {
  const texts = new Map<Cell, string>()
  for (const [{ text }, cell] of cellOf) texts.set(cell, (texts.get(cell) ?? '') + text)
  const telling = [...texts.values()].filter((text) => !/^([a-z]|[.:=<>+|→↓\s]+)$/i.test(text.trim()))
  return telling.length > 0.45 * grid.cells.length
}

/** Plots write their points as texts. */
const mostTexts = 20_000

const leastAligned = 0.8
