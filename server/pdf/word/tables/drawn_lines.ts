import { OPS } from '../../libraries/pdf_reader'
import { areaOf, areSame, type Box, boxOfPoints, common, isWithin } from '../boxes'
import { fills, fillsAndStrokes, type Path, stepLengths, strokes } from '../drawings/paths'

/** How a line looks. */
export interface Stroke {
  readonly thickness: number
  /** As "rrggbb". */
  readonly colour: string
  readonly isDashed?: boolean
  readonly isDouble?: boolean
}

/** A straight line, from left to right or from top to bottom. */
export interface Rule {
  readonly isLevel: boolean
  /** Its height, or its way from the left. */
  readonly at: number
  readonly from: number
  readonly to: number
}

export interface DrawnRule extends Rule, Stroke {}

export function boxOfRule({ isLevel, at, from, to, thickness }: DrawnRule): Box {
  const [start, end] = [at - thickness / 2, at + thickness / 2]
  return isLevel
    ? { left: from, right: to, top: start, bottom: end }
    : { left: start, right: end, top: from, bottom: to }
}

/** What is drawn on a page, as far as it tells where tables are. */
export interface Drawn {
  readonly rules: DrawnRule[]
  /** Coloured grounds, also white ones. */
  readonly grounds: (Box & { readonly colour: string })[]
  /** Curves and slanted lines, which plots and diagrams have. */
  readonly others: Box[]
  /** Boxes with round corners, which are among the others too: grounds have a colour, frames a stroke. */
  readonly rounded: (Box & { readonly colour?: string; readonly stroke?: Stroke })[]
}

type Corner = readonly [x: number, y: number]

/** Programs draw lines as narrow rectangles too. */
const thickest = 3
const thickestFrame = 9
/** Longer paths, and more than so many, belong to drawings. */
const longest = 4000
const most = 40_000

/** Where something is seen. Its own form may be another than this box. */
export interface Clip extends Box {
  readonly form?: 'dashes' | 'other'
}

/** How a path is drawn. */
export interface Pen {
  /** Leads to the place on the page. */
  readonly matrix: readonly number[]
  /** As "#rrggbb". */
  readonly fill: string
  readonly stroke: string
  readonly lineWidth: number
  readonly isDashed?: boolean
  /** Nothing is drawn outside of it. */
  readonly clip?: Clip
}

/** Adds what a path draws. */
export function addPath(drawn: Drawn, [use, [points], bounds]: Path, pen: Pen): void {
  const { matrix, fill, stroke, lineWidth, isDashed, clip } = pen
  const [isFilled, isBoth] = [fills.has(use), fillsAndStrokes.has(use)]
  const hasLine = isBoth || strokes.has(use)
  if (!points || points.length > longest || !(isFilled || hasLine) || isDot(bounds, matrix)) return
  if (drawn.rules.length + drawn.others.length + drawn.grounds.length > most) return
  const [a = 1, b = 0] = matrix
  const line: Stroke = { thickness: lineWidth * Math.hypot(a, b), colour: stroke.slice(1), isDashed }
  const colour = fill.slice(1)
  let last: Box | undefined
  const addRounded = (box: Box) => {
    const around = drawn.rounded.at(-1)
    // Two, one slightly smaller, are a frame and no ground.
    if (isFilled && around && around === last && areSame(box, around, thickest)) {
      const thickness = Math.max(0.25, Math.abs(around.left - box.left))
      drawn.rounded[drawn.rounded.length - 1] = { ...around, colour: undefined, stroke: { thickness, colour } }
      return
    }
    drawn.rounded.push({
      ...common(box, clip),
      ...((isFilled || isBoth) && { colour }),
      ...(hasLine && { stroke: line }),
    })
    last = drawn.rounded.at(-1)
  }
  const parts = partsOf(points, matrix)
  const rings = use === OPS.eoFill ? ringsOf(parts) : []
  if (rings.length > 0) return void drawn.rules.push(...rings.flatMap(([a, b]) => sidesBetween(a, b, colour)))
  for (const { corners, isStraight } of parts) {
    const box = boxOfPoints(corners)
    const [thickness = 0] = [box.right - box.left, box.bottom - box.top].sort((a, b) => a - b)
    // The side of another part, which some programs draw along with it.
    if (
      isFilled &&
      thickness < 0.01 &&
      parts.some((part) => part.corners !== corners && isWithin(box, boxOfPoints(part.corners), 0.01))
    )
      continue
    if (!isStraight) {
      drawn.others.push(box)
      if (isRounded(corners, box)) addRounded(box)
    } else if (!isFilled) {
      if (isBoth && corners.length < 6) drawn.grounds.push({ ...common(box, clip), colour })
      corners.forEach((corner, at) => void addLine(drawn, corners[at - 1] ?? corner, corner, line))
    } else if (thickness <= thickest)
      drawn.rules.push(ruleOf(box, { thickness, colour, ...(clip?.form === 'dashes' && { isDashed: true }) }))
    // Two rectangles, one slightly smaller, are a frame and no ground.
    else if (last && areSame(box, last, thickest)) {
      if (corners.length < 6) drawn.grounds.pop()
      drawn.rules.push(...sidesBetween(last, box, colour))
    } else {
      last = box
      if (corners.length < 6) drawn.grounds.push({ ...common(box, clip), colour })
    }
  }
}

/** Where the pen still draws when it is kept within a path. */
export function clipOf({ matrix, clip }: Pen, [, [points]]: Path): Clip | undefined {
  if (!points) return clip
  const parts = partsOf(points, matrix)
  const isBox = parts.length < 2 && parts.every(({ corners, isStraight }) => isStraight && corners.length < 6)
  const form = isBox ? clip?.form : parts.length > 5 && parts.every(({ isStraight }) => isStraight) ? 'dashes' : 'other'
  return { ...common(boxOfPoints(parts.flatMap(({ corners }) => corners)), clip), form }
}

/** Plots have thousands of them. */
function isDot(bounds: Float32Array | null, [a = 1, b = 0]: readonly number[]): boolean {
  const [left = 0, bottom = 0, right = 0, top = 0] = bounds ?? []
  return bounds !== null && Math.max(right - left, top - bottom) * Math.hypot(a, b) < thickest
}

function partsOf(points: Float32Array, [a = 1, b = 0, c = 0, d = 1, e = 0, f = 0]: readonly number[]) {
  const parts: { corners: Corner[]; isStraight: boolean }[] = []
  for (let at = 0; at < points.length; ) {
    const step = points[at] ?? 0
    const length = stepLengths[step] ?? 0
    const [x = 0, y = 0] = points.subarray(at + length - 1, at + length + 1)
    const corner: Corner = [a * x + c * y + e, b * x + d * y + f]
    const part = parts.at(-1)
    if (step === 0 || !part) parts.push({ corners: [corner], isStraight: true })
    // Browsers draw the last side as well.
    else if (step === 4) part.corners.push(...(isClosed(part.corners) ? [] : part.corners.slice(0, 1)))
    else {
      part.corners.push(corner)
      if (step !== 1) part.isStraight = false
    }
    at += length + 1
  }
  return parts.map((part) => (part.isStraight ? { ...part, corners: withoutMiddles(part.corners) } : part))
}

/** Each second one of rectangles within each other is left out again, as in double frames. */
function ringsOf(parts: ReturnType<typeof partsOf>): (readonly [outer: Box, inner: Box])[] {
  if (parts.length < 4 || parts.length % 2 > 0) return []
  if (!parts.every(({ corners, isStraight }) => isStraight && corners.length < 6)) return []
  const boxes = parts.map(({ corners }) => boxOfPoints(corners)).sort((a, b) => areaOf(b) - areaOf(a))
  const rings = boxes.flatMap((outer, at) => {
    const inner = boxes[at + 1]
    return at % 2 === 0 && inner ? [[outer, inner] as const] : []
  })
  const areWithin = boxes.every((box, at) => isWithin(box, boxes[at - 1] ?? box, 0.01))
  return areWithin && rings.every(([outer, inner]) => areSame(outer, inner, thickestFrame)) ? rings : []
}

/** Some programs begin a rectangle in the middle of a side. */
function withoutMiddles(corners: Corner[]): Corner[] {
  if (corners.length < 6 || corners.length > 8 || !isClosed(corners)) return corners
  const ring = corners.slice(1)
  const isTurn = ([x, y]: Corner, at: number) =>
    [x, y].every((place, axis) =>
      [ring.at(at - 1), ring[(at + 1) % ring.length]].some(
        (other) => Math.abs((other?.[axis] ?? place) - place) > 0.05,
      ),
    )
  const turns = ring.filter(isTurn)
  return turns.length === 4 ? [...turns, ...turns.slice(0, 1)] : corners
}

function isClosed(corners: readonly Corner[]): boolean {
  const [first, last] = [corners[0], corners.at(-1)]
  return corners.length > 1 && first?.[0] === last?.[0] && first?.[1] === last?.[1]
}

/** It fills nearly all of its room, which circles and arrows don't. */
function isRounded(corners: readonly Corner[], { left, top, right, bottom }: Box): boolean {
  const area = corners.reduce((sum, [x, y], at) => {
    const [lastX, lastY] = corners.at(at - 1) ?? [x, y]
    return sum + (lastX * y - x * lastY) / 2
  }, 0)
  return right - left > 20 && Math.abs(area) > 0.85 * (right - left) * (bottom - top)
}

function addLine(drawn: Drawn, from: Corner, to: Corner, stroke: Stroke): void {
  const box = boxOfPoints([from, to])
  const [width, height] = [box.right - box.left, box.bottom - box.top]
  if (Math.max(width, height) < 0.1) return
  if (Math.min(width, height) < 0.5) drawn.rules.push(ruleOf(box, stroke))
  else drawn.others.push(box)
}

function ruleOf({ left, top, right, bottom }: Box, stroke: Stroke): DrawnRule {
  return right - left > bottom - top
    ? { ...stroke, isLevel: true, at: (top + bottom) / 2, from: left, to: right }
    : { ...stroke, isLevel: false, at: (left + right) / 2, from: top, to: bottom }
}

/** The sides of a frame, of which it may lack some, as under a heading. */
function sidesBetween(a: Box, b: Box, colour: string): DrawnRule[] {
  const [left, right] = [Math.min(a.left, b.left), Math.max(a.right, b.right)]
  const [top, bottom] = [Math.min(a.top, b.top), Math.max(a.bottom, b.bottom)]
  const level = { colour, isLevel: true, from: left, to: right }
  const upright = { colour, isLevel: false, from: top, to: bottom }
  const sides = [
    { ...level, at: top, thickness: Math.abs(a.top - b.top) },
    { ...level, at: bottom, thickness: Math.abs(a.bottom - b.bottom) },
    { ...upright, at: left, thickness: Math.abs(a.left - b.left) },
    { ...upright, at: right, thickness: Math.abs(a.right - b.right) },
  ]
  return sides.filter(({ thickness }) => thickness > 0.05)
}
