import { boxAround } from '../boxes'
import type { Words } from '../words'
import { type Cell, type Grid, stepOf } from './cells'
import type { Drawn } from './drawn_lines'

/** In points: where grounds and lines of one table meet. */
const near = 3

/** Many tables have lines around their cells, but only a ground behind their titles, which stand close above: they are a row. */
export function withTitleRow(grid: Grid, { grounds }: Drawn, all: readonly Words[]): Grid {
  const { left, right, xs, ys, cells } = grid
  const [top = 0, next = top] = ys
  const above = grounds.filter((box) => {
    const isClose = Math.abs(box.bottom - top) < near && box.left > left - near && box.right < right + near
    return isClose && box.colour !== 'ffffff' && box.top < top - near && top - box.top < 2 * (next - top)
  })
  const whole = boxAround(above)
  if (above.length === 0 || whole.left > left + near || whole.right < right - near) return grid
  const titled = all.flatMap(({ text, x, y, width }) => {
    return text.trim() && y > whole.top && y < top ? [stepOf(xs, x + width / 2)] : []
  })
  // A single text is the heading of the table.
  if (xs.slice(1).some((_, column) => column > 0 && !titled.includes(column))) return grid
  const titles = xs.slice(1).map((end, column): Cell => {
    const place = { left: xs[column] ?? left, right: end, top: whole.top, bottom: top }
    return { column, row: 0, columns: 1, rows: 1, isOpen: false, ...place }
  })
  const others = cells.map((cell) => ({ ...cell, row: cell.row + 1 }))
  return { ...grid, top: whole.top, ys: [whole.top, ...ys], cells: [...titles, ...others] }
}
