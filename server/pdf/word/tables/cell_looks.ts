import { type Cell, type Grid, grouped, stepOf } from './cells'
import type { Drawn, DrawnRule, Stroke } from './drawn_lines'

/** How a cell looks. Sides without a line have none. */
export interface Look {
  /** The colour of its ground, as "rrggbb". */
  readonly ground?: string
  readonly top?: Stroke
  readonly bottom?: Stroke
  readonly left?: Stroke
  readonly right?: Stroke
}

/** Lines and grounds may miss the places of a table by so much. */
const slack = 3

export function looksOf(grid: Grid, drawn: Drawn): ReadonlyMap<Cell, Look> {
  const grounds = groundsOf(grid, drawn)
  const level = strokeFinder(
    grid.ys,
    drawn.rules.filter(({ isLevel }) => isLevel),
  )
  const upright = strokeFinder(
    grid.xs,
    drawn.rules.filter(({ isLevel }) => !isLevel),
  )
  return new Map(
    grid.cells.map((cell): [Cell, Look] => {
      const [x, y] = [(cell.left + cell.right) / 2, (cell.top + cell.bottom) / 2]
      const sides = {
        ...{ top: level(cell.row, x), bottom: level(cell.row + cell.rows, x) },
        ...{ left: upright(cell.column, y), right: upright(cell.column + cell.columns, y) },
      }
      return [cell, { ground: grounds.get(cell), ...sides }]
    }),
  )
}

/** Finds the line that stands at one of the places, by where it has to pass. */
function strokeFinder(places: readonly number[], rules: readonly DrawnRule[]) {
  const lines = grouped(rules, ({ at }) => places.findIndex((place) => Math.abs(place - at) <= slack))
  return (line: number, at: number): Stroke | undefined =>
    lines.get(line)?.findLast(({ from, to }) => from <= at && to >= at)
}

/** The last ground that covers most of a cell is seen. */
function groundsOf({ ys, cells }: Grid, { grounds }: Drawn): ReadonlyMap<Cell, string> {
  const rows = grouped(cells, ({ row }) => row)
  const found = new Map<Cell, string>()
  for (const { left, top, right, bottom, colour } of grounds) {
    for (let row = Math.max(0, stepOf(ys, top)); row < ys.length - 1 && (ys[row] ?? 0) < bottom; row++) {
      for (const cell of rows.get(row) ?? []) {
        const across = Math.min(right, cell.right) - Math.max(left, cell.left)
        const down = Math.min(bottom, cell.bottom) - Math.max(top, cell.top)
        const isCovered = across > 0.7 * (cell.right - cell.left) && down > 0.7 * (cell.bottom - cell.top)
        if (isCovered) found.set(cell, colour)
      }
    }
  }
  return new Map([...found].filter(([, colour]) => colour !== 'ffffff'))
}
