import { columnIndex, type NumberedRow, type Row } from './xlsx_rows'

/** Cells that a spreadsheet shows as one. Only the first of them has a value. */
export interface MergedCells {
  readonly top: number
  readonly bottom: number
  readonly left: number
  readonly right: number
}

const listed = /<(?:\w+:)?mergeCell\s[^>]*?ref="([A-Z]+)(\d+):([A-Z]+)(\d+)"/g

/** From the top down. They are listed behind the cells, of which there may be millions. */
export function mergedCells(sheet: Uint8Array): MergedCells[] {
  const decoder = new TextDecoder('latin1')
  const isEndOfCells = (at: number) => decoder.decode(sheet.subarray(at - 5, at + 4)) === 'sheetData'
  let end = sheet.lastIndexOf(68)
  while (end > 0 && !isEndOfCells(end)) end = sheet.lastIndexOf(68, end - 1)
  const found = decoder.decode(sheet.subarray(Math.max(end, 0))).matchAll(listed)
  return Array.from(found, ([, left = '', top, right = '', bottom]) => ({
    top: Number(top),
    bottom: Number(bottom),
    left: columnIndex(left),
    right: columnIndex(right),
  })).sort((one, other) => one.top - other.top)
}

/** Repeats their value in all of them that are in these columns, for one row after the other. */
export function repeatMerged(merged: readonly MergedCells[], columns: ReadonlySet<number>): (row: NumberedRow) => Row {
  let next = 0
  let open: { readonly cells: MergedCells; readonly value: Row[number] }[] = []
  return ({ cells: written, number }) => {
    open = open.filter(({ cells }) => cells.bottom >= number)
    for (let cells = merged[next]; cells && cells.top <= number; cells = merged[++next]) {
      if (cells.top === number) open.push({ cells, value: written[cells.left] })
    }
    if (open.length === 0) return written
    const row = [...written]
    for (const { cells, value } of open) {
      for (const at of columns) if (cells.left <= at && at <= cells.right) row[at] ??= value
    }
    return row
  }
}
