import type { Cell, Grid } from './cells'
import type { Rule } from './drawn_lines'
import { near, ruleGroups } from './rule_groups'

/** No text has room between lines that are nearer: they are a double line. */
const narrowest = 6

/** Graph paper has more fields. */
const mostFields = 200_000

/** Finds where lines enclose cells side by side. */
export function gridsOf(rules: readonly Rule[]): Grid[] {
  return ruleGroups(rules).flatMap(gridsIn)
}

function gridsIn(rules: readonly Rule[]): Grid[] {
  const [ys, xs] = [true, false].map((isLevel) => places(rules.filter((rule) => rule.isLevel === isLevel)))
  if (!xs || !ys || xs.length < 3 || ys.length < 2) return []
  const [columns, rows] = [xs.length - 1, ys.length - 1]
  if (columns * rows > mostFields) return []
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
      if (rule.from > start + slack || rule.to < end - slack) continue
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
  const fields = fieldsOf(columns, rows, isLinedAbove, isLinedBefore)
  return groupsOf(fields, columns).map((group) => gridOf(group, fields, xs, ys))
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

/** The cells that lines enclose, each at all of its fields, row after row. */
function fieldsOf(columns: number, rows: number, isLinedAbove: IsLined, isLinedBefore: IsLined): Field[] {
  const fields: Field[] = Array.from({ length: columns * rows })
  for (let start = 0; start < fields.length; start++) {
    if (fields[start]) continue
    const [column, row] = [start % columns, Math.floor(start / columns)]
    let right = column + 1
    while (right < columns && !isLinedBefore(right, row) && !fields[start + right - column]) right++
    const across = Array.from({ length: right - column }, (_, at) => column + at)
    const goesOn = (next: number) =>
      across.every(
        (at) => !isLinedAbove(at, next) && !fields[next * columns + at] && !(at > column && isLinedBefore(at, next)),
      )
    let bottom = row + 1
    while (bottom < rows && goesOn(bottom)) bottom++
    const down = Array.from({ length: bottom - row }, (_, at) => row + at)
    const isClosed =
      across.every((at) => isLinedAbove(at, row) && isLinedAbove(at, bottom)) &&
      down.every((at) => isLinedBefore(column, at) && isLinedBefore(right, at))
    const cell = { column, row, columns: right - column, rows: bottom - row, isOpen: !isClosed }
    for (const next of down) fields.fill(cell, next * columns + column, next * columns + right)
  }
  return fields
}

/** Cells with lines all around that share a side, some of them beside each other. The boxes of a diagram stand apart. */
function groupsOf(fields: readonly Field[], columns: number): Field[][] {
  const left = new Set(fields.filter(({ isOpen }) => !isOpen))
  const groups: Field[][] = []
  for (const start of left) {
    left.delete(start)
    const group = [start]
    let hasRow = false
    for (const cell of group) {
      const [beside, below] = neighboursOf(cell, fields, columns)
      hasRow ||= beside.some(({ isOpen }) => !isOpen)
      for (const other of [...beside, ...below]) if (left.delete(other)) group.push(other)
    }
    if (hasRow) groups.push(group)
  }
  return groups
}

function neighboursOf({ column, row, columns: across, rows: down }: Field, fields: readonly Field[], columns: number) {
  const at = (x: number, y: number) => (x < 0 || x >= columns ? [] : (fields[y * columns + x] ?? []))
  const beside = Array.from({ length: down }, (_, step) => [
    at(column - 1, row + step),
    at(column + across, row + step),
  ])
  const below = Array.from({ length: across }, (_, step) => [at(column + step, row - 1), at(column + step, row + down)])
  return [beside.flat(2), below.flat(2)] as const
}

/** The table in which a group stands, with all that lies between its cells. */
function gridOf(group: readonly Field[], fields: readonly Field[], xs: readonly number[], ys: readonly number[]): Grid {
  const [left, top, right, bottom] = group.reduce(
    ([left, top, right, bottom], { column, row, columns, rows }) => [
      Math.min(left, column),
      Math.min(top, row),
      Math.max(right, column + columns),
      Math.max(bottom, row + rows),
    ],
    [xs.length, ys.length, 0, 0],
  ) as [number, number, number, number]
  const found = new Set<Field>()
  for (let row = top; row < bottom; row++) {
    for (let column = left; column < right; column++) {
      const field = fields[row * (xs.length - 1) + column]
      if (field) found.add(field)
    }
  }
  const boxes = [...found].map(({ column, row, columns, rows, isOpen }) => ({
    ...{ x1: Math.max(left, column), x2: Math.min(right, column + columns) },
    ...{ y1: Math.max(top, row), y2: Math.min(bottom, row + rows) },
    isOpen,
  }))
  // What only divides the cells of another group isn't counted.
  const usedXs = [...new Set(boxes.flatMap(({ x1, x2 }) => [x1, x2]))].sort((a, b) => a - b)
  const usedYs = [...new Set(boxes.flatMap(({ y1, y2 }) => [y1, y2]))].sort((a, b) => a - b)
  const [columnOf, rowOf] = [usedXs, usedYs].map((used) => new Map(used.map((place, at) => [place, at])))
  const at = (places: readonly number[], index: number) => places[index] ?? 0
  const cells = boxes.map(({ x1, x2, y1, y2, isOpen }): Cell => {
    const [column, row] = [columnOf?.get(x1) ?? 0, rowOf?.get(y1) ?? 0]
    return {
      ...{ column, row, columns: (columnOf?.get(x2) ?? 0) - column, rows: (rowOf?.get(y2) ?? 0) - row, isOpen },
      ...{ left: at(xs, x1), right: at(xs, x2), top: at(ys, y1), bottom: at(ys, y2) },
    }
  })
  return {
    ...{ xs: usedXs.map((index) => at(xs, index)), ys: usedYs.map((index) => at(ys, index)), cells },
    ...{ left: at(xs, left), right: at(xs, right), top: at(ys, top), bottom: at(ys, bottom) },
  }
}
