import { grouped } from '@/core/grouped'
import {
  areaOf,
  type Box,
  boxAround,
  gapsBetween,
  heightOf,
  isIn,
  isNear,
  isWithin,
  longerSide,
  shorterSide,
  union,
  widthOf,
} from '../boxes'
import type { Grid } from '../tables/cells'
import { boxOfWords, type Words } from '../words'
import { barsIn } from './bars'
import { legendsIn } from './legends'
import { levelsIn } from './levels'
import { farthest, isCode, isFigure, isLogo, joined, leastWeight, type Part, touching, united } from './parts'
import { scalesIn } from './scales'
import type { Shape } from './shapes'
import { type Run, type RunsIn, runFinder, runsOf } from './text_runs'
import { viewportsIn } from './viewports'

export interface Figure extends Box {
  /** Those that it has, where it lies over texts of the page as a stamp does, as "#rrggbb". */
  readonly colours?: ReadonlySet<string>
}

interface Page {
  readonly width: number
  readonly height: number
  readonly words: readonly Words[]
  readonly shapes: readonly Shape[]
  readonly pictures: readonly Box[]
  /** Those with lines, which are no drawings but may hold some. */
  readonly tables: readonly Grid[]
}

/** Where a page has drawings, with their labels. */
export function figuresIn({ words, shapes, pictures, tables, ...page }: Page): Figure[] {
  const all = runsOf(words)
  const textsIn = runFinder(all)
  const rows = rowsOf(shapes, textsIn)
  const curves = shapes.filter(({ isPlain }) => !isPlain)
  const drawnCells = tables.flatMap(({ cells }) => cells.filter((cell) => isDrawnOn(cell, curves)))
  const isInTable = (run: Run) =>
    [...tables, ...rows].some((table) => isIn(run, table)) && !drawnCells.some((cell) => isIn(run, cell))
  const titles = titlesIn(shapes, textsIn)
  const runsIn = runFinder(
    all.map((run) => (isInTable(run) ? { ...run, isProse: true } : titles.has(run) ? { ...run, isProse: false } : run)),
  )
  // What reaches from border to border parts the page, unless this is a drawing itself.
  const hasTexts = all.some(({ isProse }) => isProse)
  const isDivider = (shape: Shape) =>
    hasTexts && shape.isPlain && (widthOf(shape) > 0.95 * page.width || heightOf(shape) > 0.95 * page.height)
  const codes = codesIn(
    tables.flatMap((table) => shapes.filter((shape) => isWithin(shape, table, 0))),
    textsIn,
  )
  const isFree = (shape: Shape) =>
    !tables.some((table) => isWithin(shape, table, 3)) ||
    drawnCells.some((cell) => isWithin(shape, cell, -1)) ||
    codes.some((code) => isWithin(shape, code, 0))
  const outside = shapes.filter((shape) => !isDivider(shape) && isFree(shape))
  // Those in tables have no texts on them, as grounds do.
  const levels = levelsIn(
    shapes.filter((shape) => !isDivider(shape) && (isFree(shape) || textsIn(shape, 0).length === 0)),
  )
  const viewports = viewportsIn(shapes, textsIn, page.width * page.height)
  const free = outside.filter(
    (shape) =>
      !levels.some(({ bars }) => bars.includes(shape)) && !viewports.some((viewport) => isWithin(shape, viewport, 1)),
  )
  const cells = withEmptyCells(cellsAmong(free.filter((shape) => shape.isPlain && runsIn(shape).length > 0)), free)
  const parts = joined([
    ...free.flatMap((shape) => (cells.has(shape) ? [] : (partOf(shape, runsIn) ?? []))),
    ...pictures.map((picture) => ({ ...picture, ...nothing })),
    // Those that lie may be a column of a table.
    ...barsIn(free.filter(({ isPlain, isFilled }) => isPlain && isFilled)).map((bars) => ({
      ...bars,
      ...nothing,
      ...drawing,
    })),
  ])
  const isOver = (part: Box) => runsIn(part, 0).some((run) => isCrossing(run, part) || (run.isProse && isIn(run, part)))
  // A stamp may touch the lines of a table.
  const ink = (part: Part) =>
    joined(free.flatMap((shape) => (!shape.isPlain && isWithin(shape, part, 0) ? (partOf(shape, runsIn) ?? []) : [])))
  const scales = scalesIn(free, runsIn).map((scale) => ({ ...scale, ...nothing, ...drawing, longest: widthOf(scale) }))
  let found = joined([
    ...parts.flatMap((part) => (isOver(part) ? ink(part) : isPlan(part, runsIn) ? { ...part, ...drawing } : part)),
    ...scales,
  ]).filter((part) => part.weight > 0 || isFigure(part))
  const crossing = new Set(found.flatMap((part) => runsIn(part, 0).filter((run) => isCrossing(run, part))))
  const isLabel = (run: Run) => !run.isProse && !crossing.has(run)
  const frames = [...free.filter(({ isPlain }) => isPlain), ...new Set(free.flatMap(({ clip }) => clip ?? []))]
  const small = frames.filter((frame) => areaOf(frame) < 0.8 * page.width * page.height)
  for (let before = 0; before !== sizeOf(found); ) {
    before = sizeOf(found)
    found = united(found, runsIn).map((part) => (isOver(part) ? part : withLabels(part, runsIn, isLabel)))
  }
  const charts = withLegends(found.filter(isFigure), legendsIn(free, runsIn), runsIn)
  // Numbers and turned names stand beside the frame of a chart, others below it.
  const withTicks = (frame: Part) =>
    withLabels(frame, runsIn, (run) => {
      const isTick = !/\p{L}/u.test(run.text) || run.top > frame.bottom || isTurned(run)
      return isLabel(run) && isTick && gapTo(run, frame) < run.size
    })
  const framed = (part: Part) => {
    // Its labels may reach over the frame.
    const drawn = boxAround(free.filter((shape) => isIn(shape, part)))
    const frame = { ...part, ...union(part, inFrame(drawn, small, runsIn)) }
    return isOver(frame) ? frame : withTicks(withTicks(frame))
  }
  const drawings = joined([
    ...charts.map(framed),
    ...parts.filter(isLogo),
    ...levels.map((level) => ({ ...level, ...nothing })),
  ]).filter((part) => isOver(part) || !isTable(runsIn(part)))
  const others = drawings.filter((part) => !viewports.some((viewport) => isIn(part, viewport)))
  const seen = others.map((part) => {
    const own = free.filter((shape) => !shape.isPlain && isIn(shape, part))
    const colours = new Set(own.map(({ colour }) => colour))
    const isOverText = runsIn(part, 0).some((run) => crossing.has(run) || (run.isProse && isIn(run, part)))
    if (!isOverText && !isSeal(part, colours, words)) return part
    // Lines of the page that it touches aren't its own.
    const shown = free.filter((shape) => colours.has(shape.colour) && isIn(shape, part))
    return { ...(shown.length > 0 ? boxAround(shown) : part), colours }
  })
  return [...seen, ...viewports]
}

/** A seal has its name in its own colour. What else stands there, such as a date, was written under it. */
function isSeal(part: Box, colours: ReadonlySet<string>, words: readonly Words[]): boolean {
  const inside = words.filter((word) => word.text.trim() && isIn(boxOfWords(word), part))
  const own = inside.filter(({ colour }) => colour && colours.has(`#${colour}`))
  return colours.size === 1 && own.length > 2 && own.length < inside.length
}

/** Bar codes and square ones, which may stand in cells. */
function codesIn(shapes: readonly Shape[], runsIn: RunsIn): Part[] {
  const bars = shapes.filter((shape) => shape.isPlain && shape.isFilled && shorterSide(shape) < widestBar)
  return joined(bars.flatMap((bar) => partOf(bar, runsIn) ?? [])).filter(isCode)
}

/** In points. */
const widestBar = 10

/** Whether curves take much of a cell: a chart whose frame touches a table becomes one, and exams have drawings in cells. */
function isDrawnOn(cell: Box, curves: readonly Shape[]): boolean {
  if (shorterSide(cell) < leastPlan) return false
  const drawn = boxAround(curves.filter((curve) => isWithin(curve, cell, -1)))
  return shorterSide(drawn) > leastPlan && 5 * areaOf(drawn) > areaOf(cell)
}

/** The only long text in the frame of a drawing, above this, is its title. */
function titlesIn(shapes: readonly Shape[], runsIn: RunsIn): ReadonlySet<Run> {
  const frames = shapes.filter((shape) => shape.isPlain && shorterSide(shape) > leastPlan)
  const titles = frames.flatMap((frame) => {
    const [title, ...others] = runsIn(frame).filter(({ isProse }) => isProse)
    if (!title || others.length > 0 || /[。；：]$/.test(title.text)) return []
    const below = shapes.filter((shape) => shape !== frame && isWithin(shape, { ...frame, top: title.bottom }, 0))
    return below.length > leastLines && below.some(({ isPlain }) => !isPlain) ? [title] : []
  })
  return new Set(titles)
}

/** Grids to draw in and plans consist of lines that have numbers or letters between them, or nothing. */
function isPlan(part: Part, runsIn: RunsIn): boolean {
  const words = runsIn(part).filter(({ text }) => /\p{L}{2}/u.test(text))
  // Both axes have names.
  return (
    part.count > leastLines &&
    shorterSide(part) > leastPlan &&
    words.length < 3 &&
    !words.some(({ isProse }) => isProse)
  )
}

/** In points: smaller ones are marks. */
const [leastLines, leastPlan] = [7, 40]

/** What makes a part a drawing by itself. */
const drawing = { weight: leastWeight, shortest: 0, longest: 1 }

const nothing = {
  ...{ weight: 0, ink: 0, count: 1, boxes: 0, room: 0 },
  ...{ shortest: Number.POSITIVE_INFINITY, longest: 0 },
}

function partOf(shape: Shape, runsIn: RunsIn): Part | undefined {
  const inside = runsIn(shape)
  // Lists have dots and small squares.
  const isMark = longerSide(shape) < (shape.isPlain ? 10 : 6)
  const isBar = shape.isFilled && shorterSide(shape) > 3
  const weight = (isMark ? 0.1 : 1) * (shape.isPlain ? Number(isBar) : leastWeight)
  if (!shape.isPlain && runsIn(shape, farthest).some((run) => isInLine(shape, run))) return undefined
  const length = Math.round(longerSide(shape))
  const bar = isBar && { shortest: length, longest: length }
  if (inside.length === 0 && shape.isPlain) return { ...shape, ...nothing, ...bar, weight, ink: areaOf(shape) }
  // The ground or frame of a text is no drawing, but may be a box of one.
  if (shape.isPlain && (shorterSide(shape) > 80 || inside.some(({ isProse }) => isProse))) return undefined
  const box = inside.length > 0 && { boxes: 1, room: areaOf(shape) }
  return { ...shape, ...nothing, ...box, ...(!shape.isPlain && { weight, shortest: 0, longest: length }) }
}

/** The ground of some words is hardly higher than these, and a mark in a sentence no higher. */
function isInLine(shape: Shape, run: Run): boolean {
  const [across, down] = gapsBetween(run, shape)
  const height = heightOf(shape) / run.size
  const isGround = height < 1.8 && across < -0.5 * run.size
  // The points of slides are no sentences.
  const isDot = height < 0.6 && run.left > shape.left && across < 2 * run.size
  return down < -0.3 * run.size && (isGround || isDot || (height < 1.2 && run.isProse && across < 2 * run.size))
}

/** What has texts both below and beside each other is a table, however it is drawn. The texts of a chart stand at its sides. */
function isTable(runs: readonly Run[]): boolean {
  const inTable = runs.filter((run) => {
    const beside = runs.filter(({ y }) => Math.abs(y - run.y) < 1)
    const below = runs.filter(({ left, right }) => {
      const [start, end] = [left - run.left, right - run.right]
      return Math.min(Math.abs(start), Math.abs(end), Math.abs(start + end) / 2) < 1
    })
    return beside.length > 2 && below.length > 2
  })
  return inTable.length > 5 && inTable.length > 0.6 * runs.length
}

/** The rows of tables that have grounds but no lines. */
function rowsOf(shapes: readonly Shape[], runsIn: RunsIn): Shape[] {
  return shapes.filter((shape) => {
    const inside = shape.isPlain && widthOf(shape) > 5 * heightOf(shape) ? runsIn(shape) : []
    return inside.length > 2 && inside.every((run) => 3 * run.size > heightOf(shape))
  })
}

/** Those of a table stand side by side, the boxes of a diagram apart. */
function cellsAmong(grounds: readonly Shape[]): ReadonlySet<Shape> {
  const placeOf = (from: number, to: number) => Math.floor((from + to) / 2 / closest)
  const [rowOf, columnOf] = [
    ({ top, bottom }: Shape) => placeOf(top, bottom),
    ({ left, right }: Shape) => placeOf(left, right),
  ]
  const [rows, columns] = [grouped(grounds, rowOf), grouped(grounds, columnOf)]
  const cells = grounds.filter((shape) => {
    const sharesSide = (other: Shape) => {
      const [across, down] = gapsBetween(shape, other)
      return (
        (Math.abs(across) < 2 && Math.abs(heightOf(shape) - heightOf(other)) < 2 && down < 2 - heightOf(shape)) ||
        (Math.abs(down) < 2 && Math.abs(widthOf(shape) - widthOf(other)) < 2 && across < 2 - widthOf(shape))
      )
    }
    return [-1, 0, 1].some(
      (step) =>
        rows.get(rowOf(shape) + step)?.some(sharesSide) || columns.get(columnOf(shape) + step)?.some(sharesSide),
    )
  })
  return new Set(cells)
}

/** Some of a row have no text, but touch one that has, and look like it. */
function withEmptyCells(cells: ReadonlySet<Shape>, shapes: readonly Shape[]): ReadonlySet<Shape> {
  const rowOf = ({ top, bottom, colour }: Shape) => `${Math.round(top)} ${Math.round(bottom)} ${colour}`
  const rows = grouped(
    shapes.filter((shape) => shape.isPlain),
    rowOf,
  )
  const all = new Set(cells)
  // A set also goes through what is added to it meanwhile.
  for (const cell of all)
    for (const other of rows.get(rowOf(cell)) ?? []) if (Math.abs(gapsBetween(cell, other)[0]) < 2) all.add(other)
  return all
}

/** The middles of shapes that share a side are no further apart. */
const closest = 3

/** A line of the page that a stamp or a signature lies over. */
function isCrossing(run: Run, part: Box): boolean {
  const inside = Math.min(run.right, part.right) - Math.max(run.left, part.left)
  return inside > 1.5 * run.size && widthOf(run) - inside > 1.5 * run.size
}

function withLabels(part: Part, runsIn: RunsIn, isLabel: (run: Run) => boolean): Part {
  const around = runsIn(part, farthest).filter((run) => isLabel(run) && gapTo(run, part) < 2 * run.size)
  const isCondition = (run: Run) => run.left > part.left - 2 && run.right < part.right + 2 && isArrow(part, runsIn)
  let whole: Box = part
  for (const run of around) {
    const next = union(whole, run)
    const isClear = runsIn(next, -2).every((other) => isLabel(other) || isNear(other, whole, -2))
    if (isClear && (isLabelOf(run, part, around) || isCondition(run))) whole = next
  }
  return sizeOf([whole]) > sizeOf([part]) ? withLabels({ ...part, ...whole }, runsIn, isLabel) : part
}

/** Between both sides of an equation: it may have words above and below. */
function isArrow(part: Box, runsIn: RunsIn): boolean {
  const beside = runsIn(part, 2 * farthest).filter((run) => {
    const step = (run.top + run.bottom - part.top - part.bottom) / 2
    return heightOf(part) < run.size && Math.abs(step) < 0.4 * run.size
  })
  return beside.some(({ right }) => right < part.left) && beside.some(({ left }) => left > part.right)
}

/** A legend may stand apart from its chart, the nearest one, but nothing else between them. */
function withLegends(parts: readonly Part[], legends: readonly Box[], runsIn: RunsIn): Part[] {
  const chartOf = (legend: Box) => {
    const [nearest] = parts.toSorted((a, b) => farthestSide(a, legend) - farthestSide(b, legend))
    const isApart = (run: Run) => !nearest || (!isNear(run, nearest, 0) && !isNear(run, legend, 0))
    const isOwn =
      nearest && isNear(nearest, legend, longerSide(nearest)) && !runsIn(union(nearest, legend), -2).some(isApart)
    return isOwn ? nearest : undefined
  }
  const own = grouped(legends, chartOf)
  return parts.map((part) => ({ ...part, ...(own.get(part) ?? []).reduce<Box>(union, part) }))
}

const farthestSide = (a: Box, b: Box) => Math.max(...gapsBetween(a, b))

function isLabelOf(run: Run, part: Box, others: readonly Run[]): boolean {
  const gap = gapTo(run, part) / run.size
  // At a corner, or at the end of a line.
  const [longest, least] = gap < 0.4 ? [10, 1.5] : [3, 3]
  const isEnd = widthOf(run) < longest * run.size && least * run.size < shorterSide(part)
  const isSmall = 8 * run.size < heightOf(part) && 2 * widthOf(run) < widthOf(part)
  const isAlike = (other: Run) =>
    [run.left - other.left, run.right - other.right, run.bottom - other.bottom].some((step) => Math.abs(step) < 1)
  // The numbers of an axis.
  const isRow = !/\p{L}/u.test(run.text) && run.count > 2
  // It may stand a little apart from its part of a circle.
  const isShare = /^\s*\d[\d.]*\s*%\s*$/.test(run.text) && shorterSide(part) > 5 * run.size
  const isRowOfNames = run.apart > 1 && gap < 0.8 && run.left > part.left && run.right < part.right
  const isAxisTitle = isTurned(run) && run.top > part.top && run.bottom < part.bottom
  return (
    isIn(run, part) ||
    isAxisTitle ||
    isRowOfNames ||
    isShare ||
    ((isRow || others.filter(isAlike).length > 2) && longerSide(part) > 5 * run.size) ||
    (gap < 0.8 && (isEnd || isSmall))
  )
}

const isTurned = (run: Run) => heightOf(run) > 1.3 * run.size

/** How far a text stands beside, above or below a drawing. */
function gapTo(run: Run, part: Box): number {
  const [across, down] = gapsBetween(run, part)
  return Math.min(across, down) < 0 ? Math.max(across, down) : Number.POSITIVE_INFINITY
}

/** With all that stands in the same frame, if the drawing takes much of it and there are no sentences. */
function inFrame(part: Box, frames: readonly Box[], runsIn: RunsIn): Box {
  const around = frames.filter((frame) => {
    const isAround = isWithin(part, frame, touching) && 3 * areaOf(part) > areaOf(frame)
    return isAround && runsIn(frame).every(({ isProse }) => !isProse)
  })
  return around.reduce(union, part)
}

function sizeOf(parts: readonly Box[]): number {
  return parts.reduce((sum, part) => sum + widthOf(part) + heightOf(part), 0)
}
