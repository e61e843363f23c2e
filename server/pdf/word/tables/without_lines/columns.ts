import type { Piece } from './pieces'

/** Where the texts of a column begin and end. */
export interface Column {
  readonly left: number
  readonly right: number
}

/** The columns in which texts stand below each other. One row in eight may have a text that reaches over several. */
export function columnsOf(pieces: readonly Piece[], rows: number): Column[] {
  const ends = pieces.flatMap(({ left, right }) => [[left, 1] as const, [right, -1] as const])
  const allowed = Math.floor(rows / 8)
  const columns: Column[] = []
  let [count, left] = [0, 0]
  for (const [at, step] of ends.sort(([a, one], [b, other]) => a - b || other - one)) {
    count += step
    if (step > 0 && count === allowed + 1) left = at
    else if (step < 0 && count === allowed) columns.push({ left, right: at })
  }
  return columns
}

/** The first and the last column that a text touches; between columns it belongs to the nearest. */
export function spanOf({ left, right }: Piece, columns: readonly Column[]): readonly [first: number, last: number] {
  const touched = columns.flatMap((column, at) => (left < column.right - 1 && right > column.left + 1 ? [at] : []))
  const [first] = touched
  const last = touched.at(-1)
  if (first !== undefined && last !== undefined) return [first, last]
  const distances = columns.map((column) => Math.max(column.left - right, left - column.right))
  const nearest = distances.indexOf(Math.min(...distances))
  return [nearest, nearest]
}
