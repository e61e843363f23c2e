import { grouped } from '@/core/grouped'
import { isNear } from '../boxes'
import type { Sides } from './borders'
import { type Cell, type Grid, stepOf } from './cells'
import type { Drawn, DrawnRule, Stroke } from './drawn_lines'

/** How a cell looks. */
export interface Look extends Sides {
  /** The colour of its ground, as "rrggbb". */
  readonly ground?: string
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

/** What is painted last is seen. A cell may have several grounds of one colour, which needn't end where it does. */
function groundsOf({ ys, cells }: Grid, { grounds }: Drawn): ReadonlyMap<Cell, string> {
  const under = new Map(cells.map((cell) => [cell, new Set<Drawn['grounds'][number]>()] as const))
  const rows = new Map<number, Cell[]>(ys.map((_, row) => [row, []]))
  for (const cell of cells) {
    for (let row = cell.row; row < cell.row + cell.rows; row++) rows.get(row)?.push(cell)
  }
  for (const ground of grounds) {
    for (let row = Math.max(0, stepOf(ys, ground.top)); (ys[row] ?? Number.POSITIVE_INFINITY) < ground.bottom; row++) {
      for (const cell of rows.get(row) ?? []) if (isNear(cell, ground, 0)) under.get(cell)?.add(ground)
    }
  }
  return new Map(
    [...under].flatMap(([cell, own]): [Cell, string][] => {
      const all = [...own]
      const seen = grouped(places, ([x, y]) => colourAt(cell, x, y, all))
      const [colour] = [...seen].find(([, { length }]) => length > leastSeen * places.length) ?? []
      return colour && colour !== 'ffffff' ? [[cell, colour]] : []
    }),
  )
}

/** Parts of a cell's sides. */
const places = [1, 3, 5, 7, 9].flatMap((x) => [1, 3, 5].map((y) => [x / 10, y / 6] as const))
const leastSeen = 0.65

function colourAt({ left, top, right, bottom }: Cell, across: number, down: number, grounds: Drawn['grounds']) {
  const [x, y] = [left + across * (right - left), top + down * (bottom - top)]
  return grounds.findLast((ground) => ground.left <= x && ground.right >= x && ground.top <= y && ground.bottom >= y)
    ?.colour
}
