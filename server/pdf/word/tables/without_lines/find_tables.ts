import { isWithin } from '../../boxes'
import type { Words } from '../../words'
import type { Cell, Grid } from '../cells'
import type { Drawn } from '../drawn_lines'
import { alignedShare } from './alignment'
import { areasOf } from './areas'
import { blocksOf, piecesIn, type Row, rowsOf } from './blocks'
import { columnsOf, withTitles } from './columns'
import { cutAtHeadings } from './headings'
import { isOtherText } from './other_texts'
import { isPair, pairsOf } from './pairs'
import { panelsOf } from './panels'
import { type Piece, piecesOf } from './pieces'
import { isFull, leastCells, regionsOf } from './regions'
import { inRowOrder } from './row_order'
import { tableOfTexts, type UnlinedTable } from './table_of_texts'

interface WithGrids {
  /** All words, those of tables with their cells. */
  readonly words: readonly Words[]
  readonly grids: readonly Grid[]
}

/** Finds the tables that have no lines between their cells, as spreadsheets print them, by their texts. */
export function withUnlinedTables(all: readonly Words[], drawn: Drawn): WithGrids {
  const { pieces, partsOf } = piecesOf(all)
  const tables =
    pieces.length > mostTexts
      ? []
      : panelsOf(inRowOrder(pieces)).flatMap((panel) => tablesOf(panel, drawnFor(panel, drawn)))
  const cellOf = new Map(tables.flatMap((table) => [...table.cellOf]))
  const words = all.flatMap((whole) => {
    const parts = partsOf.get(whole) ?? []
    return parts.some((part) => cellOf.has(part)) ? parts.map((part) => ({ ...part, cell: cellOf.get(part) })) : [whole]
  })
  return { words, grids: tables.map(({ grid }) => grid) }
}

/** A band over several panels tells nothing of the width of their tables. */
function drawnFor(panel: readonly Piece[], { rules, grounds, ...others }: Drawn): Drawn {
  const [left, right] = [Math.min(...panel.map((piece) => piece.left)), Math.max(...panel.map((piece) => piece.right))]
  const isOwn = (width: number) => width < 1.3 * (right - left)
  return {
    ...others,
    rules: rules.filter(({ isLevel, from, to }) => !isLevel || isOwn(to - from)),
    grounds: grounds.filter((ground) => isOwn(ground.right - ground.left)),
  }
}

function tablesOf(texts: readonly Piece[], drawn: Drawn): UnlinedTable[] {
  return areasOf(texts).flatMap((area) => {
    const rows = rowsOf(blocksOf(area))
    const regions = regionsOf(rows, texts).flatMap((region) => cutAtHeadings(region, drawn))
    const found = regions.flatMap((region) => {
      const table = tableOf(region, region.filter(isFull), drawn)
      return table ? [{ region, table }] : []
    })
    const taken = new Set(found.flatMap(({ region }) => region))
    const pairs = pairsOf(
      rows.filter((row) => !taken.has(row)),
      texts,
    )
    return [
      ...found.map(({ table }) => table),
      ...pairs.flatMap((region) => tableOf(region, region.filter(isPair), drawn) ?? []),
    ]
  })
}

/** A table of these rows, if they are one. Those that are full tell its columns. */
function tableOf(rows: readonly Row[], full: readonly Row[], drawn: Drawn): UnlinedTable | undefined {
  const cells = full.map(({ blocks }) => blocks.map(({ pieces }) => pieces))
  const columns = withTitles(columnsOf(cells.flat(2), full.length), cells)
  const pieces = rows.flatMap(piecesIn)
  if (columns.length < (full[0]?.blocks.length === 2 ? 2 : leastCells)) return undefined
  if (alignedIn(rows) < leastAligned || isOtherText(rows, full, columns)) return undefined
  const table = tableOfTexts(pieces, columns, drawn)
  // Plots have curves.
  const isPlot = table && drawn.others.filter((other) => isWithin(other, table.grid, 1)).length > 2
  return table && !isPlot && hasWords(table) ? table : undefined
}

/** How many texts are aligned. Titles may stand otherwise. */
function alignedIn(rows: readonly Row[]): number {
  const body = rows.length > 3 ? alignedShare(rows.slice(1), rows) : 0
  return Math.max(body, alignedShare(rows, rows))
}

/** Most cells say something: those of formulas, answer sheets and diagrams are empty, or have a single letter or sign. */
function hasWords({ grid, cellOf }: UnlinedTable): boolean {
  const texts = new Map<Cell, string>()
  for (const [{ text }, cell] of cellOf) texts.set(cell, (texts.get(cell) ?? '') + text)
  const telling = [...texts.values()].filter((text) => !/^([a-z]\.?|[.:=<>+|→↓\s]+)$/i.test(text.trim()))
  return telling.length > 0.45 * grid.cells.length
}

/** Plots write their points as texts. */
const mostTexts = 20_000

const leastAligned = 0.8
