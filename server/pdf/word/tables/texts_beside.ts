import type { Words } from '../words'
import type { Cell } from './cells'
import type { InnerTable } from './table'

/** Word has no text beside a table in a cell: a label on its left and what follows on its right become columns of it. */
export function withTextsBeside(table: InnerTable, all: readonly Words[]): readonly [InnerTable, readonly Words[]] {
  const { home, left, top, right, bottom, xs, ys } = table
  const level = all.filter(({ cell, text, y, size }) => {
    return cell === home && text.trim() && y - 0.35 * size > top - size / 2 && y - 0.35 * size < bottom + size / 2
  })
  const [before, behind] = [
    level.filter(({ x, width }) => x + width < left + 2),
    level.filter(({ x }) => x > right - 2),
  ]
  if (before.length + behind.length === 0) return [table, all]
  const moved = before.length > 0 ? 1 : 0
  const cells = new Map(table.cells.map((cell) => [cell, { ...cell, column: cell.column + moved }]))
  const column = (column: number, from: number, to: number): Cell => {
    return { column, row: 0, columns: 1, rows: ys.length - 1, isOpen: true, left: from, right: to, top, bottom }
  }
  const [first, last] = [column(0, home.left, left), column(xs.length - 1 + moved, right, home.right)]
  const words = all.map((part) => {
    const own = part.cell && cells.get(part.cell)
    return own
      ? { ...part, cell: own }
      : before.includes(part)
        ? { ...part, cell: first }
        : behind.includes(part)
          ? { ...part, cell: last }
          : part
  })
  const added = [...(moved ? [first] : []), ...(behind.length > 0 ? [last] : [])]
  const looks = [...table.looks].map(([cell, look]) => [cells.get(cell) ?? cell, look] as const)
  const places = [...(moved ? [home.left] : []), ...xs, ...(behind.length > 0 ? [home.right] : [])]
  const whole = { left: places[0] ?? left, right: places.at(-1) ?? right, xs: places }
  const side = looks[0]?.[1].left
  return [
    {
      ...table,
      ...whole,
      cells: [...cells.values(), ...added],
      looks: new Map([
        ...looks,
        ...added.map((cell) => [cell, cell === first ? { right: side } : { left: side }] as const),
      ]),
    },
    words,
  ]
}
