import { grouped } from '@/core/grouped'
import { areaOf, isWithin, widthOf } from '../boxes'
import { barsIn } from '../figures/bars'
import type { Words } from '../words'
import { looksOf } from './cell_looks'
import { fillCells } from './cell_words'
import { type Cell, cellFinder, type Grid } from './cells'
import { withoutCrosses } from './crosses'
import type { Drawn } from './drawn_lines'
import { framesOf, hasRoomToWrite, isWide } from './frames'
import { gridsOf } from './grids'
import { linesApart } from './lines_apart'
import { gridsOfRowLines } from './row_lines'
import { ruledGrids } from './ruled_tables'
import { type Cross, type Table, withInner } from './table'
import { withTablesInCells } from './tables_in_cells'
import { withTextsBeside } from './texts_beside'
import { withTitleRow } from './title_rows'
import { withUnlinedColumns } from './unlined_columns'
import { withUnlinedRows } from './unlined_rows'
import { withUnlinedTables } from './without_lines/find_tables'
import { isToWriteIn } from './writing_grids'

interface PageWithTables {
  readonly words: readonly Words[]
  readonly tables: readonly Table[]
}

/** Finds the tables of a page, and tells its words in which of their cells they stand. */
export function withTables(all: readonly Words[], withAll: Drawn): PageWithTables {
  const apart = linesApart(withAll.rules)
  const rules = withAll.rules.filter((rule) => !apart.has(rule))
  const { crosses, drawn } = withoutCrosses({ ...withAll, rules }, all)
  const lined = withLinedTables(all, drawn, crosses)
  const tables = [...lined.tables]
  let words = withTablesInCells(lined.words, tables, drawn)
  for (const grid of gridsOfRowLines(drawn, words)) {
    const isFree = !words.some(
      ({ cell, x, y }) => cell && x > grid.left && x < grid.right && y > grid.top && y < grid.bottom,
    )
    const found = isFree ? tableIn(grid, words, drawn) : undefined
    if (!found) continue
    words = found.words
    tables.push(found.table)
  }
  for (const grid of ruledGrids(drawn, words)) {
    words = fillCells(grid, words).words
    tables.push({ ...grid, looks: looksOf(grid, drawn), inner: [] })
  }
  const unlined = withUnlinedTables(words, drawn)
  return {
    words: unlined.words,
    tables: [...tables, ...unlined.grids.map((grid) => ({ ...grid, looks: looksOf(grid, drawn), inner: [] }))],
  }
}

/** Those that have lines between their cells, or around a text. */
export function withLinedTables(all: readonly Words[], drawn: Drawn, crosses: readonly Cross[] = []): PageWithTables {
  let words = all
  const tables: Table[] = []
  const grids = gridsOf(drawn.rules).map((grid) => withTitleRow(grid, drawn, all))
  const frames = framesOf(drawn.rules, grids).filter(
    (frame) => grids.some((grid) => isWithin(grid, frame, 1)) || hasRoomToWrite(frame, all),
  )
  // The largest first: what stands within a cell belongs to it.
  for (const grid of [...grids, ...frames].sort((a, b) => areaOf(b) - areaOf(a))) {
    const outer = withInner(tables).findLast((table) => isWithin(grid, table, 1))
    const home = outer?.cells.find((cell) => isWithin(grid, cell, 1))
    const found = outer && !home ? undefined : tableIn(grid, words, drawn, home)
    if (!found) continue
    words = found.words
    if (outer && home) {
      const [inner, placed] = withTextsBeside({ ...found.table, home }, words)
      outer.inner.push(inner)
      words = placed
    } else tables.push({ ...found.table, cross: crosses.find((cross) => isWithin(cross, grid, 3)) })
  }
  return { words, tables }
}

interface FoundTable {
  readonly table: Table
  readonly words: readonly Words[]
}

/** What some lines enclose, if it is a table or a frame and no drawing. It may stand in a cell of another table. */
function tableIn(grid: Grid, all: readonly Words[], drawn: Drawn, home?: Cell): FoundTable | undefined {
  if (isDrawing(grid, drawn)) return undefined
  const found = fillCells(grid, all, home)
  if (found.cut > 0.2 * found.inside) return undefined
  const tableOf = (whole: Grid): Table => ({ ...whole, looks: looksOf(whole, drawn), inner: [] })
  if (grid.xs.length === 2) {
    const hasCurves = drawn.others.some((box) => isWithin(box, grid, 2) && widthOf(box) > leastWidth / 2)
    const isFrame = found.filled.size > 0 && !hasCurves && isWide(grid, all)
    return isFrame ? { table: tableOf(grid), words: found.words } : undefined
  }
  if (isToWriteIn(grid, found.words)) return { table: tableOf(grid), words: found.words }
  if (!isFilled(grid, found.filled) || !hasLevelRows(grid, found.words)) return undefined
  const [whole, words] = withUnlinedRows(...withUnlinedColumns(grid, found.words))
  return hasBoxesOnly(whole, words) ? undefined : { table: tableOf(whole), words }
}

/** What is narrower is a part of a text or diagram, as are narrow rows that stand alone. */
const [leastWidth, leastWidthOfRow] = [60, 150]

/**
 * The boxes of diagrams leave much room between them. Plots may have a grid, but their curves cross it: a slanted line in
 * the first cell of a timetable doesn't.
 */
function isDrawing(grid: Grid, { others, grounds }: Drawn): boolean {
  const bars = barsIn(grounds.filter((ground) => isWithin(ground, grid, 1)))
  if (bars.some((row) => 2 * widthOf(row) > widthOf(grid))) return true
  const open = grid.cells.filter(({ isOpen }) => isOpen)
  const room = open.reduce((sum, cell) => sum + areaOf(cell), 0)
  // One may be the empty corner before the titles.
  const hasCorner = open.length === 1
  if (
    room > (hasCorner ? 0.3 : 0.1) * areaOf(grid) ||
    grid.right - grid.left < (grid.ys.length > 2 ? leastWidth : leastWidthOfRow)
  )
    return true
  const cellAt = cellFinder(grid)
  const crossing = others.filter((box) => {
    const cell = isWithin(box, grid, 1) && cellAt((box.left + box.right) / 2, (box.top + box.bottom) / 2)
    return cell && !isWithin(box, cell, 2)
  })
  return crossing.length > 2
}

/** The columns of a page are higher; what is lower has been framed to be seen side by side. */
const leastHeightOfColumns = 300

/**
 * A text in columns and the places of a memory stand in one row of boxes, which may have a title: the columns are high and
 * of one width, the places have a line each.
 */
function hasBoxesOnly({ xs, cells, ...box }: Grid, all: readonly Words[]): boolean {
  const rows = [...grouped(cells, ({ row }) => row).values()].filter(([cell]) => (cell?.columns ?? 0) < xs.length - 1)
  if (rows.length !== 1) return false
  const row = new Set(rows.flat())
  const widths = rows.flat().map(({ left, right }) => right - left)
  const ys = all.flatMap(({ cell, text, y }) => (cell && row.has(cell) && text.trim() ? [y] : []))
  const isLine = Math.max(...ys) - Math.min(...ys) < 5
  const areHigh = rows.flat().every(({ top, bottom }) => bottom - top > leastHeightOfColumns)
  // A list with a single entry is a name with its meaning.
  return (isLine && cells.length > 2 && !isWide(box, all)) || (areHigh && Math.max(...widths) - Math.min(...widths) < 3)
}

/** An empty cell that somebody shall fill has room for a word; shadows of boxes have less. */
const leastRoom = 30

/** An empty form has at least a first row or column of titles. */
function isFilled({ cells }: Grid, filled: ReadonlySet<Cell>): boolean {
  const isColumn = new Set([...filled].map(({ column }) => column)).size < 2
  if (isColumn && cells.every((cell) => filled.has(cell) || cell.right - cell.left < leastRoom)) return false
  const isTitled = (place: (cell: Cell) => number) => {
    const lines = [...grouped(cells, place)].sort(([a], [b]) => a - b)
    return lines.find(([, line]) => line.length > 1)?.[1].every((cell) => filled.has(cell)) === true
  }
  return (
    filled.size > 1 &&
    (filled.size >= cells.length / 3 || isTitled(({ row }) => row) || isTitled(({ column }) => column))
  )
}

/** The texts of a row begin, end or have their middle at one height; those of a plot lie anywhere. */
function hasLevelRows({ cells }: Grid, all: readonly Words[]): boolean {
  const texts = grouped(all, ({ cell }) => cell)
  const rows = [...grouped(cells, ({ row }) => row).values()].flatMap((row) => {
    const heights = row.flatMap((cell) => {
      const own = texts.get(cell) ?? []
      const ys = own.filter(({ down, up }) => (down ?? up) === undefined).map(({ y }) => y)
      return cell.rows === 1 && ys.length > 0 && !isOnEnd(own) ? [[Math.min(...ys), Math.max(...ys)] as const] : []
    })
    return heights.length > 1 ? [heights] : []
  })
  const isLevel = (places: readonly number[]) =>
    places.some((place) => places.filter((other) => Math.abs(other - place) < 2).length > places.length / 2)
  const level = rows.filter((row) =>
    [row.map(([top]) => top), row.map(([, bottom]) => bottom), row.map(([top, bottom]) => (top + bottom) / 2)].some(
      isLevel,
    ),
  )
  return level.length >= rows.length / 2
}

/** Titles at the side of a form have their characters below each other. */
function isOnEnd(texts: readonly Words[]): boolean {
  const shown = texts.filter(({ text }) => text.trim())
  return (
    shown.length > 1 && shown.every(({ text, x }) => text.trim().length === 1 && Math.abs(x - (shown[0]?.x ?? 0)) < 2)
  )
}
