import { grouped } from '@/core/grouped'
import type { Box } from '../boxes'
import type { Words } from '../words'
import type { Cell, Grid } from './cells'
import type { Drawn, DrawnRule } from './drawn_lines'

const [leastColumns, leastRows] = [3, 3]

/**
 * Browsers draw the line below a row in pieces, one for each cell, which tells the columns. Texts alone make no table
 * where some rows say what the next ones have in common, each on a ground of its own.
 */
export function gridsOfRowLines({ rules, grounds }: Pick<Drawn, 'rules' | 'grounds'>, all: readonly Words[]): Grid[] {
  const level = rules.filter(({ isLevel }) => isLevel)
  const lines = [...grouped(level, ({ at }) => Math.round(2 * at)).values()]
  const tables = grouped(lines, (pieces) => endsOf(pieces).join(' '))
  return [...tables.values()].flatMap((own) => {
    const pieces = own[0] ?? []
    const xs = endsOf(pieces)
    if (own.length < leastRows || pieces.length < leastColumns || xs.length !== pieces.length + 1) return []
    const [left, right] = [xs[0] ?? 0, xs.at(-1) ?? 0]
    const ys = withTitles(
      own.flatMap(([piece]) => piece?.at ?? []).sort((a, b) => a - b),
      grounds.filter((ground) => isNear(ground.left, left)),
    )
    const bands = grounds.filter((ground) => isNear(ground.left, left) && isNear(ground.right, right))
    const isShared = (top: number, bottom: number) =>
      bands.some((band) => isNear(band.top, top) && isNear(band.bottom, bottom)) &&
      !all.some(({ x, y, width }) => y > top && y < bottom && x < right && x + width > (xs.at(-2) ?? right))
    const cells = ys.slice(1).flatMap((bottom, row) => {
      const top = ys[row] ?? 0
      const columns = isShared(top, bottom) ? xs.length - 1 : 1
      return xs.slice(0, -columns).map((start, column): Cell => {
        const place = { left: start, right: xs[column + columns] ?? right, top, bottom }
        return { column, row, columns, rows: 1, isOpen: false, ...place }
      })
    })
    const hasShared = cells.some(({ columns }) => columns > 1)
    return hasShared ? [{ xs, ys, cells, left, right, top: ys[0] ?? 0, bottom: ys.at(-1) ?? 0 }] : []
  })
}

const isNear = (a: number, b: number) => Math.abs(a - b) < 2

/** Where the pieces of a line begin and end, each once where they meet. */
function endsOf(pieces: readonly DrawnRule[]): number[] {
  return [...new Set(pieces.flatMap(({ from, to }) => [Math.round(from), Math.round(to)]))].sort((a, b) => a - b)
}

/** Titles stand on a ground without a line above it. */
function withTitles(ys: readonly number[], grounds: readonly Box[]): readonly number[] {
  const above = grounds.find(({ top, bottom }) => isNear(bottom, ys[0] ?? 0) && !isNear(top, bottom))
  return above ? withTitles([above.top, ...ys], grounds) : ys
}
