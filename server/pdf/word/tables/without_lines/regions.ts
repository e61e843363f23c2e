import { middleOf } from '@/core/middle_of'
import { alignedShare } from './alignment'
import { piecesIn, type Row } from './blocks'
import { isCode } from './code'
import { type Column, columnsOf, type Span, touchedBy } from './columns'
import { type Piece, textOf } from './pieces'

/** Rows with fewer cells may be texts with a number, or an equation. */
export const leastCells = 3
const leastRows = 3

export const isFull = ({ blocks }: Row) => blocks.length >= leastCells
const sizeOf = ({ blocks }: Row) => blocks[0]?.pieces[0].size ?? 0

/** Rows of texts that may be tables. */
export function regionsOf(rows: readonly Row[], texts: readonly Piece[]): (readonly Row[])[] {
  return closeRows(rows)
    .flatMap(partsOf)
    .flatMap(cutWhereColumnsChange)
    .filter((part) => hasRows(part) && !isCode(part.filter(isFull), texts))
    .map((part) => withoutTexts(part))
    .filter(hasRows)
}

/** The rows between the first and the last one with all their cells, and those that belong to these. */
function closeRows(rows: readonly Row[]): Row[][] {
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

/** The parts between lines of text, which may have gaps too, but not where the columns have them. */
function partsOf(rows: readonly Row[]): Row[][] {
  const columns = columnsIn(rows)
  const parts: Row[][] = [[]]
  for (const row of rows) {
    if (isFull(row) || hasOwnColumns(row, columns, true)) parts.at(-1)?.push(row)
    else parts.push([])
  }
  return parts.filter((part) => part.some(isFull))
}

/** Worksheets have sums below each other, each kind with a heading and columns of its own. */
function cutWhereColumnsChange(rows: readonly Row[]): (readonly Row[])[] {
  const at = rows.findIndex((_, at) => {
    return isBetweenOthers(rows, at) && hasRows(rows.slice(0, at)) && hasRows(rows.slice(at + 1))
  })
  return at < 0 ? [rows] : [rows.slice(0, at), ...cutWhereColumnsChange(rows.slice(at + 1))]
}

/** Whether the texts below a heading stand at other places than those above it. */
function isBetweenOthers(rows: readonly Row[], at: number): boolean {
  const [above, below] = [rows.slice(0, at).findLast(isFull), rows.slice(at + 1).find(isFull)]
  if (!above || !below || rows[at]?.blocks.length !== 1 || above.blocks.length === below.blocks.length) return false
  const others = piecesIn(above)
  const apart = piecesIn(below).filter((text) => !others.some((other) => areAligned(text, other)))
  return apart.length > 1
}

function areAligned(one: Span, other: Span): boolean {
  const [left, right] = [one.left - other.left, one.right - other.right]
  return [left, right, (left + right) / 2].some((distance) => Math.abs(distance) < 1)
}

/** The columns of the rows that have cells in most of them. */
function columnsIn(rows: readonly Row[]): Column[] {
  const full = rows.filter(isFull)
  return columnsOf(full.flatMap(piecesIn), full.length)
}

/** Whether each text of a row begins behind the columns of the last one. Within one column a text may have wide blanks. */
function hasOwnColumns({ blocks }: Row, columns: readonly Column[], hasBlanks: boolean): boolean {
  const spans = blocks.map(({ pieces }) => touchedBy(pieces[0], columns)).filter((span) => span !== undefined)
  return spans.every(([first, last], at) => {
    const [before, end] = spans[at - 1] ?? [-1, -1]
    return first > end || (hasBlanks && first === last && before === end)
  })
}

/** A table has no more headings above and lines below it that could be rows. */
const mostOthers = 6

/** Leaves out the headings above a table and what stands below it. */
function withoutTexts(rows: readonly Row[], others = 0): readonly Row[] {
  const [first, last] = [rows.findIndex(isFull), rows.findLastIndex(isFull)]
  const core = rows.slice(first, last + 1)
  const edge = [core[0], core.at(-1)].find((row) => row && !isPart(row, core))
  if (edge && others === mostOthers) return []
  // What stands on its other side, such as the sums, may belong to the table.
  if (edge && core.length > 1)
    return withoutTexts(edge === core[0] ? rows.slice(first + 1) : rows.slice(0, last), others + 1)
  const columns = columnsIn(core)
  const isAligned = (row: Row) => {
    // The label of a sum may be longer than what tells where its column ends.
    const least = hasSum(row) ? 0.4 : 0.6
    return hasOwnColumns(row, columns, false) && alignedShare([row], [...core, row]) > least && !isAbout(row, core)
  }
  const next = rows.findIndex((row, at) => at > last && !isAligned(row))
  let start = rows.findLastIndex((row, at) => at < first && !isAligned(row)) + 1
  // Titles stand over several columns, in the middle of these as far as one sees.
  const title = rows[start - 1]
  if (title && isOver(title, columns) && !isAbout(title, core) && stepOf(title, rows[start]) < 1.4 * usualStep(core))
    start--
  const found = rows.slice(start, next < 0 ? rows.length : next)
  const hasCells = ({ blocks }: Row) => blocks.length > 1
  return found.slice(found.findIndex(hasCells), found.findLastIndex(hasCells) + 1)
}

function hasSum({ blocks }: Row): boolean {
  return blocks.length === 2 && /^[-¥￥]*\d[\d,]*(\.\d\d|,\d{3})$/.test(textOf(blocks[1]?.pieces[0]).trim())
}

/** Lines above and below a table tell what it is about, such as "单位：元 日期：5 月 1 日", or the page. Forms have nothing else. */
function isAbout(row: Row, rows: readonly Row[]): boolean {
  return hasLabels(row) && rows.filter(hasLabels).length < 0.5 * rows.length
}

function hasLabels({ blocks }: Row): boolean {
  const texts = blocks.map(({ pieces }) => textOf(pieces[0]).trim())
  const labelled = texts.filter((text) => /^\p{L}[^:：]*([:：]|__)/u.test(text))
  return (
    (labelled.length > 1 && labelled.length > texts.length / 2) ||
    texts.some((text) => /^(第 ?\d+ ?页|page \d+)/i.test(text))
  )
}

function isOver(title: Row, columns: readonly Column[]): boolean {
  const [size, pieces] = [sizeOf(title), piecesIn(title)]
  const isInside = ({ left, right }: Piece) =>
    left > (columns[0]?.left ?? 0) - size && right < (columns.at(-1)?.right ?? 0) + size
  return hasOwnColumns(title, columns, false) && pieces.every(isInside)
}

/** The first and the last row are aligned with the others, or at least as near as these are. */
function isPart(row: Row, rows: readonly Row[]): boolean {
  const [above, below] = row === rows[0] ? [row, rows[1]] : [rows.at(-2), row]
  const columns = columnsIn(rows.filter((other) => other !== row))
  const isNear = stepOf(above, below) < 1.4 * usualStep(rows)
  return !isAbout(row, rows) && hasOwnColumns(row, columns, false) && (isNear || alignedShare([row], rows) > 0.6)
}

function usualStep(rows: readonly Row[]): number {
  return middleOf(rows.slice(1).map((row, at) => stepOf(rows[at], row)))
}

function stepOf(above: Row | undefined, below: Row | undefined): number {
  return (below?.top ?? 0) - (above?.bottom ?? 0)
}

/** Whether two rows follow each other closely, and no text flows between them, nor a heading with its number. */
function goesOn(rows: readonly Row[]): boolean {
  const ends = [rows.at(0), rows.at(-1)].filter((row) => row !== undefined)
  const [width, size] = [Math.min(...ends.map(widthOf)), Math.max(...ends.map(sizeOf))]
  if (ends.every(isExercise) && rows.some(isSection)) return false
  return rows.every(
    (row, at) =>
      (at === 0 || isClose(rows[at - 1], row)) &&
      sizeOf(row) < 1.15 * size &&
      (row.blocks.length > 1 || (piecesIn(row).length === 1 && widthOf(row) < 0.6 * width)),
  )
}

/** Worksheets have sums with room for their results. */
const isExercise = (row: Row) => piecesIn(row).every((piece) => /[=＝○]/.test(textOf(piece)))
const isSection = (row: Row) =>
  piecesIn(row).length === 1 && /^[一二三四五六七八九十]+、/.test(textOf(piecesIn(row)[0]))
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
    !/^[\d.]*[\d.)•–-] .*\p{L}{2}/u.test(other.blocks.map(({ pieces }) => textOf(pieces[0])).join(' '))
  return isPart(next) || (second !== undefined && Math.abs(second.top - row.top) < 3.5 * sizeOf(next) && isPart(second))
}
