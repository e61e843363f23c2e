import type { Box } from '../boxes'

/** A cell of a table, which may reach over several columns and rows. */
export interface Cell extends Box {
  readonly column: number
  readonly row: number
  readonly columns: number
  readonly rows: number
  /** Has no lines around it: the table isn't a full rectangle. */
  readonly isOpen: boolean
}

export interface Grid extends Box {
  /** Where its columns and rows begin, and the last ones end. */
  readonly xs: readonly number[]
  readonly ys: readonly number[]
  readonly cells: readonly Cell[]
}

export type CellAt = (x: number, y: number) => Cell | undefined

/** Tells which cell covers a place: tables may have tens of thousands. */
export function cellFinder({ xs, ys, cells }: Grid): CellAt {
  const columns = xs.length - 1
  const fields: (Cell | undefined)[] = Array.from({ length: columns * (ys.length - 1) })
  for (const cell of cells) {
    for (let row = cell.row; row < cell.row + cell.rows; row++) {
      for (let column = cell.column; column < cell.column + cell.columns; column++)
        fields[row * columns + column] = cell
    }
  }
  return (x, y) => {
    const [column, row] = [stepOf(xs, x), stepOf(ys, y)]
    return column < 0 || row < 0 ? undefined : fields[row * columns + column]
  }
}

/** Between which two of rising places something stands, by the first of these; -1 outside. */
export function stepOf(places: readonly number[], at: number): number {
  let [low, high] = [0, places.length - 1]
  if (!(at >= (places[low] ?? 0) && at < (places[high] ?? 0))) return -1
  while (high - low > 1) {
    const middle = (low + high) >> 1
    if ((places[middle] ?? 0) <= at) low = middle
    else high = middle
  }
  return low
}
