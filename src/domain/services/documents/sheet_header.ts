import { middleOf } from '@/core/middle_of'
import { trim } from '@/core/text'
import type { MergedCells } from './merged_cells'
import { type CellJson, emptyText, type NumberedRow, type Row } from './xlsx_rows'

/** Where the row that names the columns stands: often a title and notes are above it. */
export function headerIndex(rows: readonly Row[]): number {
  const filled = rows.map((row) => row.filter(isFilled).length)
  const lengths = rows.map((row) => row.findLastIndex(isFilled) + 1)
  const usualFilled = middleOf(filled)
  const usualLength = middleOf(lengths)
  const first = filled.findIndex((count, at) => {
    const isTitle = count === 1 && (lengths[at] ?? 0) < usualLength
    return !isTitle && count * 2 >= usualFilled
  })
  if (first <= 0) return 0
  // A note may be as long as half the table, but never as full as its names.
  let header = first
  for (let at = first; rows[at]?.every((cell) => cell?.startsWith('"') ?? true); at++) {
    if ((filled[at] ?? 0) > (filled[header] ?? 0)) header = at
  }
  return header
}

/**
 * The rows that name the columns, up to `to`. A line with the names of groups, such as "上半年" over two months, belongs to
 * them.
 */
export function headerLines(first: readonly NumberedRow[], merged: readonly MergedCells[]) {
  const found = headerIndex(first.map(({ cells }) => cells))
  // The last row names nothing.
  let from = found < first.length - 1 ? found : 0
  let to = from + 1
  const { cells = [], number = 0 } = first[from] ?? {}
  const top = merged.find((area) => area.top < number && area.bottom >= number)?.top
  const names = cells.filter(isFilled)
  if (top !== undefined)
    from = Math.max(
      0,
      first.findIndex((row) => row.number === top),
    )
  else if (from > 0 && new Set(names).size < names.length && groupsIn(first[from - 1], merged).length > 1) from--

  const groups = first.slice(from, to).flatMap((row) => groupsIn(row, merged))
  const isNamed = (cell: CellJson | undefined, at: number) =>
    !isFilled(cell) || (cell?.startsWith('"') && groups.some(({ left, right }) => left <= at && at <= right))
  while (to < first.length - 1 && first[to]?.cells.every(isNamed)) to++
  return { from, to }
}

function groupsIn(row: NumberedRow | undefined, merged: readonly MergedCells[]): MergedCells[] {
  return merged.filter(({ top, bottom, left, right }) => top === row?.number && top === bottom && left < right)
}

/** Two that are merged all the way down are one. */
export function namedColumns(header: readonly NumberedRow[]): Set<number> {
  return new Set(header.flatMap(({ cells }) => [...cells.keys()].filter((at) => isFilled(cells[at]))))
}

/** What stands above each column, such as "上半年-一月". */
export function titlesIn(header: readonly Row[]): string[] {
  const titleOf = (cell = '') => trim(cell.startsWith('"') ? (JSON.parse(cell) as string) : cell)
  const columns = Math.max(...header.map(({ length }) => length))
  return Array.from({ length: columns }, (_, at) =>
    [...new Set(header.map((row) => titleOf(row[at])).filter(Boolean))].join('-'),
  )
}

function isFilled(cell: CellJson | undefined): boolean {
  return cell !== undefined && cell !== emptyText
}

/** A column without a title is named after its place, the second "金额" is "金额2". */
export function columnNames(titles: readonly string[]): string[] {
  const wanted = titles.map((title, at) => title || placeName(at))
  const taken = new Set(wanted)
  const counts = new Map<string, number>()
  return wanted.map((title) => {
    let count = (counts.get(title) ?? 0) + 1
    while (count > 1 && taken.has(title + count)) count++
    counts.set(title, count)
    const name = count === 1 ? title : title + count
    taken.add(name)
    return name
  })
}

export function placeName(column: number): string {
  return `列${column + 1}`
}
