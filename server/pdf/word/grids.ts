import type { Box, Rule } from './drawn_lines'

/** A cell of a table, which may reach over several columns and rows. */
export interface Cell extends Box {
  readonly column: number
  readonly row: number
  readonly columns: number
  readonly rows: number
  /** Has no lines around it: the table isn't a full rectangle. */
  readonly isOpen: boolean
  /** No line divides it from its neighbour. */
  readonly isOpenAbove?: boolean
  readonly isOpenBelow?: boolean
}

export interface Grid extends Box {
  /** Where its columns and rows begin, and the last ones end. */
  readonly xs: readonly number[]
  readonly ys: readonly number[]
  readonly cells: readonly Cell[]
}

/** Lines that are so near to each other meet: cells may have frames of their own. */
const near = 3
/** No text has room between lines that are nearer: they are a double line. */
const narrowest = 6
/** Pages with more pairs of lines are drawings. */
const mostPairs = 4_000_000

/** Finds where lines enclose cells side by side. */
export function gridsOf(rules: readonly Rule[]): Grid[] {
  const [level, upright] = [true, false].map((isLevel) => joined(rules.filter((rule) => rule.isLevel === isLevel)))
  if (!level || !upright || level.length * upright.length > mostPairs) return []
  return connected(level, upright).flatMap((group) => gridsIn(withOpenSides(group)))
}

/** Lines are drawn in pieces, a cell's side or a dash each. */
function joined(rules: readonly Rule[]): Rule[] {
  const lines: Rule[][] = []
  for (const rule of rules.toSorted((a, b) => a.at - b.at)) {
    const line = lines.at(-1)
    if (line?.[0] && rule.at - line[0].at < 1) line.push(rule)
    else lines.push([rule])
  }
  return lines.flatMap((line) => {
    const whole: Rule[] = []
    for (const rule of line.toSorted((a, b) => a.from - b.from)) {
      const last = whole.at(-1)
      if (last && rule.from < last.to + near) whole.splice(-1, 1, { ...last, to: Math.max(last.to, rule.to) })
      else whole.push(rule)
    }
    return whole
  })
}

/** Groups of lines that meet each other. */
function connected(level: readonly Rule[], upright: readonly Rule[]): Rule[][] {
  const groups: Rule[][] = []
  const left = new Set(upright)
  const rest = new Set(level)
  for (const start of level) {
    if (!rest.delete(start)) continue
    const group = [start]
    for (const rule of group) {
      for (const other of rule.isLevel ? left : rest) {
        if (!meet(rule, other)) continue
        group.push(other)
        ;(other.isLevel ? rest : left).delete(other)
      }
    }
    if (group.length > 2) groups.push(group)
  }
  return groups
}

function meet(a: Rule, b: Rule): boolean {
  return a.at > b.from - near && a.at < b.to + near && b.at > a.from - near && b.at < a.to + near
}

/** Some tables have no lines at their sides: all others end there. Pages may end within a row. */
function withOpenSides(rules: readonly Rule[]): readonly Rule[] {
  const [level, upright] = [true, false].map((isLevel) => {
    const lines = rules.filter((rule) => rule.isLevel === isLevel)
    const [from, to] = [Math.min(...lines.map((line) => line.from)), Math.max(...lines.map((line) => line.to))]
    return { from, to, full: lines.filter((line) => line.from < from + near && line.to > to - near) }
  })
  if (!level || !upright) return rules
  const sides = (isLevel: boolean, { from, to, full }: typeof level) => {
    const ends = full.map(({ at }) => at)
    return [from, to].map((at): Rule => ({ isLevel, at, from: Math.min(...ends), to: Math.max(...ends) }))
  }
  return [
    ...rules,
    ...(level.full.length > 1 ? sides(false, level) : []),
    // The frame alone goes on to the end of a page where its next row begins on the next one.
    ...(upright.full.length > 2 && level.full.length > 0 ? sides(true, upright) : []),
  ]
}

function gridsIn(rules: readonly Rule[]): Grid[] {
  const [ys, xs] = [true, false].map((isLevel) => places(rules.filter((rule) => rule.isLevel === isLevel)))
  if (!xs || !ys || xs.length < 3 || ys.length < 2) return []
  const [columns, rows] = [xs.length - 1, ys.length - 1]
  /** Whether a line stands above, or on the left of, the field of a column and a row. */
  const above = new Uint8Array(columns * (rows + 1))
  const before = new Uint8Array((columns + 1) * rows)
  const used = rules.filter((rule) => {
    const [across, along] = rule.isLevel ? [ys, xs] : [xs, ys]
    const line = nearest(across, rule.at)
    let isUsed = false
    for (let at = 0; at < along.length - 1; at++) {
      const [start = 0, end = 0] = along.slice(at, at + 2)
      const slack = Math.max(near, 0.2 * (end - start))
      if (rule.from > start + slack || rule.to < end - slack || rule.to - rule.from < 0.6 * (end - start)) continue
      if (rule.isLevel) above[line * columns + at] = 1
      else before[at * (columns + 1) + line] = 1
      isUsed = true
    }
    return isUsed
  })
  // Short lines, such as the marks at an axis, divide nothing.
  if (used.length < rules.length) return gridsIn(used)
  const isLinedAbove = (column: number, row: number) => above[row * columns + column] === 1
  const isLinedBefore = (column: number, row: number) => before[row * (columns + 1) + column] === 1
  const cells = cellsOf(columns, rows, isLinedAbove, isLinedBefore)
  return groupsOf(cells).flatMap((group) => gridOf(group, cells, xs, ys) ?? [])
}

/** Where lines stand, those that are near to each other at one place. */
function places(rules: readonly Rule[]): number[] {
  const groups: number[][] = []
  for (const at of rules.map((rule) => rule.at).sort((a, b) => a - b)) {
    const group = groups.at(-1)
    if (group?.[0] !== undefined && at - group[0] < narrowest) group.push(at)
    else groups.push([at])
  }
  return groups.map((group) => group.reduce((sum, at) => sum + at, 0) / group.length)
}

function nearest(all: readonly number[], place: number): number {
  return all.reduce((best, at, index) => (Math.abs(at - place) < Math.abs((all[best] ?? 0) - place) ? index : best), 0)
}

type Field = Pick<Cell, 'column' | 'row' | 'columns' | 'rows' | 'isOpen'>
type IsLined = (column: number, row: number) => boolean

/** Joins the fields that no line divides. */
function cellsOf(columns: number, rows: number, isLinedAbove: IsLined, isLinedBefore: IsLined): Field[] {
  const taken = new Uint8Array(columns * rows)
  const cells: Field[] = []
  for (let start = 0; start < taken.length; start++) {
    if (taken[start]) continue
    const [column, row] = [start % columns, Math.floor(start / columns)]
    let right = column + 1
    while (right < columns && !isLinedBefore(right, row) && !taken[start + right - column]) right++
    const across = Array.from({ length: right - column }, (_, at) => column + at)
    const goesOn = (next: number) =>
      across.every(
        (at) => !isLinedAbove(at, next) && !taken[next * columns + at] && !(at > column && isLinedBefore(at, next)),
      )
    let bottom = row + 1
    while (bottom < rows && goesOn(bottom)) bottom++
    const down = Array.from({ length: bottom - row }, (_, at) => row + at)
    for (const next of down) for (const at of across) taken[next * columns + at] = 1
    const isClosed =
      across.every((at) => isLinedAbove(at, row) && isLinedAbove(at, bottom)) &&
      down.every((at) => isLinedBefore(column, at) && isLinedBefore(right, at))
    cells.push({ column, row, columns: right - column, rows: bottom - row, isOpen: !isClosed })
  }
  return cells
}

/** Cells with lines all around that share a side. The boxes of a diagram stand apart. */
function groupsOf(cells: readonly Field[]): Field[][] {
  const left = new Set(cells.filter(({ isOpen }) => !isOpen))
  const groups: Field[][] = []
  for (const start of left) {
    left.delete(start)
    const group = [start]
    for (const cell of group) {
      for (const other of left) {
        if (!isBeside(cell, other) && !isBelow(cell, other)) continue
        group.push(other)
        left.delete(other)
      }
    }
    groups.push(group)
  }
  return groups
}

function isBeside(a: Field, b: Field): boolean {
  const touch = a.column + a.columns === b.column || b.column + b.columns === a.column
  return touch && a.row < b.row + b.rows && b.row < a.row + a.rows
}

function isBelow(a: Field, b: Field): boolean {
  const touch = a.row + a.rows === b.row || b.row + b.rows === a.row
  return touch && a.column < b.column + b.columns && b.column < a.column + a.columns
}

function gridOf(group: readonly Field[], all: readonly Field[], xs: readonly number[], ys: readonly number[]) {
  if (!group.some((cell) => group.some((other) => isBeside(cell, other)))) return undefined
  const [left, top] = [Math.min(...group.map(({ column }) => column)), Math.min(...group.map(({ row }) => row))]
  const right = Math.max(...group.map(({ column, columns }) => column + columns))
  const bottom = Math.max(...group.map(({ row, rows }) => row + rows))
  const boxes = all.flatMap(({ column, row, columns, rows, isOpen }) => {
    const [x1, x2] = [Math.max(left, column), Math.min(right, column + columns)]
    const [y1, y2] = [Math.max(top, row), Math.min(bottom, row + rows)]
    return x1 < x2 && y1 < y2 ? [{ x1, x2, y1, y2, isOpen }] : []
  })
  // What only divides the cells of another group isn't counted.
  const usedXs = [...new Set(boxes.flatMap(({ x1, x2 }) => [x1, x2]))].sort((a, b) => a - b)
  const usedYs = [...new Set(boxes.flatMap(({ y1, y2 }) => [y1, y2]))].sort((a, b) => a - b)
  const at = (places: readonly number[], index: number) => places[index] ?? 0
  const cells = boxes.map(({ x1, x2, y1, y2, isOpen }): Cell => {
    const [column, row] = [usedXs.indexOf(x1), usedYs.indexOf(y1)]
    return {
      column,
      row,
      columns: usedXs.indexOf(x2) - column,
      rows: usedYs.indexOf(y2) - row,
      isOpen,
      left: at(xs, x1),
      right: at(xs, x2),
      top: at(ys, y1),
      bottom: at(ys, y2),
    }
  })
  const grid: Grid = {
    xs: usedXs.map((index) => at(xs, index)),
    ys: usedYs.map((index) => at(ys, index)),
    cells,
    left: at(xs, left),
    right: at(xs, right),
    top: at(ys, top),
    bottom: at(ys, bottom),
  }
  return grid
}
