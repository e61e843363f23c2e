import type { Box } from '../boxes'
import type { Look } from './cell_looks'
import type { Cell, Grid } from './cells'

export interface Table extends Grid {
  readonly looks: ReadonlyMap<Cell, Look>
  /** Those that stand within its cells. */
  readonly inner: InnerTable[]
  /** How many rows Word repeats on each page. */
  readonly titles?: number
  /** What its cells show behind their characters. */
  readonly cross?: Cross
}

export interface InnerTable extends Table {
  readonly home: Cell
}

/** The dashed lines in squares that children learn to write in: Word has none, so they are a picture behind each cell. */
export interface Cross extends Box {
  readonly colour: string
  /** Also from corner to corner. */
  readonly isStar: boolean
}

/** All tables with those within their cells. */
export function withInner(tables: readonly Table[]): Table[] {
  return tables.flatMap((table) => [table, ...withInner(table.inner)])
}
