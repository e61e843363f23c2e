import type { Words } from '../../words'
import type { Cell } from '../cells'
import { type Drawn, isWithin } from '../drawn_lines'
import { blocksOf, cellsOfText, piecesIn, type Row, rowsOf } from './blocks'
import { isCode } from './code'
import { type Column, columnsOf, spanOf } from './columns'
import { isOtherText } from './other_texts'
import { piecesOf, textOf } from './pieces'
import { tableOfTexts, type UnlinedTable } from './table_of_texts'

/** Finds the tables that have no lines between their cells, as spreadsheets print them, by their texts. */
export function unlinedTables(all: readonly Words[], drawn: Drawn): UnlinedTable[] {
  const texts = piecesOf(all)
  if (texts.length > mostTexts) return []
  return regionsOf(rowsOf(blocksOf(texts))).flatMap((region) => {
    const full = region.filter(isFull)
    const columns = columnsOf(full.flatMap(piecesIn), full.length)
    const rows = withoutTexts(region, columns)
    const pieces = rows.flatMap(piecesIn)
    if (columns.length < leastCells || !hasRows(rows) || isOtherText(region, full, columns) || isCode(pieces, texts))
      return []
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

/** Rows with fewer cells may be texts with a number, or an equation. */
const leastCells = 3
const leastRows = 3

const isFull = ({ blocks }: Row) => blocks.length >= leastCells
const sizeOf = ({ blocks }: Row) => blocks[0]?.pieces[0].size ?? 0

/** The rows between the first and the last one with all their cells, and those that belong to these. */
function regionsOf(rows: readonly Row[]): Row[][] {
  const regions: [first: number, last: number][] = []
  for (const [at, row] of rows.entries()) {
    const last = regions.at(-1)
    if (!isFull(row)) continue
    if (last && goesOn(rows.slice(last[1], at + 1))) last[1] = at
    else regions.push([at, at])
  }
  return regions.map(([first, last], at) => {
    let [start, end] = [first, last]
    while (start > (regions[at - 1]?.[1] ?? -1) + 1 && belongs(rows, start, -1, rows[first])) start--
    while (end + 1 < (regions[at + 1]?.[0] ?? rows.length) && belongs(rows, end, 1, rows[last])) end++
    return rows.slice(start, end + 1)
  })
}

function hasRows(rows: readonly Row[]): boolean {
  const [full, others] = [rows.filter(isFull).length, rows.filter(({ blocks }) => blocks.length === 2).length]
  return full >= leastRows || (full > 1 && full + others > leastRows)
}

/** Leaves out the lines above and below a table that have gaps too, but not where its columns have them. */
function withoutTexts(rows: readonly Row[], columns: readonly Column[]): readonly Row[] {
  const isText = ({ blocks }: Row) =>
    blocks.some(({ pieces: [next] }, at) => {
      const last = blocks[at - 1]?.pieces[0]
      return last && (spanOf(last, columns)[1] ?? 0) >= spanOf(next, columns)[0]
    })
  const [first, last] = [rows.findIndex(isFull), rows.findLastIndex(isFull)]
  const start = rows.findLastIndex((row, at) => at < first && isText(row)) + 1
  const end = rows.findIndex((row, at) => at > last && isText(row))
  return rows.slice(start, end < 0 ? rows.length : end)
}

/** Whether two rows follow each other closely, and no text flows between them. */
function goesOn(rows: readonly Row[]): boolean {
  const width = Math.min(...[rows.at(0), rows.at(-1)].map((row) => (row ? widthOf(row) : 0)))
  return rows.every(
    (row, at) =>
      (at === 0 || isClose(rows[at - 1], row)) &&
      (row.blocks.length > 1 || (piecesIn(row).length === 1 && widthOf(row) < 0.6 * width)),
  )
}

const isCaption = ({ blocks }: Row) => /^(续?表|tab(le|elle|leau|la|\.))\s*\d/i.test(textOf(blocks[0]?.pieces[0]))
const isClose = (last: Row | undefined, next: Row) => next.top - (last?.bottom ?? 0) < 3.5 * sizeOf(next)

function widthOf(row: Row): number {
  const pieces = piecesIn(row)
  return Math.max(...pieces.map(({ right }) => right)) - Math.min(...pieces.map(({ left }) => left))
}

/**
 * The next row above or below belongs to a table if it has two cells, and isn't a heading or an item with its number. What
 * stands between two rows that are close belongs to them.
 */
function belongs(rows: readonly Row[], at: number, step: 1 | -1, full: Row | undefined): boolean {
  const [row, next, second] = [0, 1, 2].map((steps) => rows[at + steps * step])
  if (!full || !row || !next || isCaption(next) || !(step > 0 ? isClose(row, next) : isClose(next, row))) return false
  const isPart = (other: Row) =>
    other.blocks.length > 1 &&
    !/^[\d.]*[\d.)•–-] .*\p{L}{2}/u.test(other.blocks.map(({ pieces }) => textOf(pieces[0])).join(' ')) &&
    other.blocks.every(({ pieces }) => pieces[0].right - pieces[0].left < 0.75 * widthOf(full))
  return isPart(next) || (second !== undefined && Math.abs(second.top - row.top) < 2 * sizeOf(next) && isPart(second))
}
