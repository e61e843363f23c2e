import { OPS } from '../../libraries/pdf_reader'
import { type Box, common } from '../boxes'
import { fills, fillsAndStrokes, type Path, stepLengths, strokes } from '../drawings/paths'
import type { Clip, Pen } from '../tables/drawn_lines'

/** A part of a path as it is seen. */
export interface Shape extends Box {
  /** A straight line, a rectangle or one with round corners, as texts and tables have them. */
  readonly isPlain: boolean
  readonly isFilled: boolean
  /** As "#rrggbb". */
  readonly colour: string
  /** Which of the page's paths and shades it belongs to. */
  readonly path: number
  /** Nothing is drawn outside of it: browsers keep each drawing within its own place. */
  readonly clip?: Clip
}

/** What counts as a path of the page. */
export const drawsPath = new Set([OPS.constructPath, OPS.shadingFill])

export const white = '#ffffff'
/** White grounds have this colour where the page itself has another, on which they are seen. */
export const seenWhite = 'fefefe'

/** Maps have millions. */
const most = 40_000

/** Adds what a path shows. */
export function addShapes(shapes: Shape[], [use, [points]]: Path, pen: Pen, path: number): void {
  const isFilled = fills.has(use) || fillsAndStrokes.has(use)
  if (!points || shapes.length > most || !(isFilled || strokes.has(use))) return
  const colour = fills.has(use) || (isFilled && pen.fill !== white) ? pen.fill : pen.stroke
  const [a = 1, b = 0, c = 0, d = 1, e = 0, f = 0] = pen.matrix
  let [left, top, right, bottom] = nowhere
  // How much of its outline is level or upright, and whether it has slanted lines.
  let [upright, isSlanted, isCurved] = [0, false, false]
  let [x, y, startX, startY] = [0, 0, 0, 0]
  const reach = (nextX: number, nextY: number) => {
    ;[left, top, right, bottom] = [
      Math.min(left, nextX),
      Math.min(top, nextY),
      Math.max(right, nextX),
      Math.max(bottom, nextY),
    ]
  }
  const draw = (nextX: number, nextY: number) => {
    const [short = 0, long = 0] = [Math.abs(nextX - x), Math.abs(nextY - y)].sort((one, other) => one - other)
    if (short < 0.5 && short < 0.1 * long) upright += long
    else if (long > 3) isSlanted = true
    else isCurved = true
  }
  const finish = () => {
    if (right < left) return
    const [width, height] = [right - left, bottom - top]
    // Between the round ends of a tag its sides are short.
    const isTag = width > 1.5 * height && upright > 1.9 * (width - height)
    const isPlain = !isSlanted && (!isCurved || upright > width + height || isTag)
    const edge = fills.has(use) ? 0 : (pen.lineWidth * Math.hypot(a, b)) / 2
    const box = common({ left: left - edge, top: top - edge, right: right + edge, bottom: bottom + edge }, pen.clip)
    if (box.left <= box.right && box.top <= box.bottom)
      shapes.push({ ...box, isPlain, isFilled, colour, path, clip: pen.clip })
    ;[left, top, right, bottom, upright, isSlanted, isCurved] = [...nowhere, 0, false, false]
  }
  for (let at = 0; at < points.length; ) {
    const step = points[at] ?? 0
    const length = stepLengths[step] ?? 0
    const corners = Array.from({ length: length / 2 }, (_, corner): [number, number] => {
      const [pointX = 0, pointY = 0] = points.subarray(at + 1 + 2 * corner, at + 3 + 2 * corner)
      return [a * pointX + c * pointY + e, b * pointX + d * pointY + f]
    })
    const [nextX, nextY] = corners.at(-1) ?? [startX, startY]
    if (step === 0) {
      finish()
      ;[startX, startY] = [nextX, nextY]
    } else if (step === 1 || step === 4) draw(nextX, nextY)
    else {
      isCurved = true
      for (const share of [0.25, 0.5, 0.75]) reach(...onCurve([[x, y], ...corners], share))
    }
    reach(nextX, nextY)
    ;[x, y] = [nextX, nextY]
    at += length + 1
  }
  finish()
}

const nowhere = [
  Number.POSITIVE_INFINITY,
  Number.POSITIVE_INFINITY,
  Number.NEGATIVE_INFINITY,
  Number.NEGATIVE_INFINITY,
] as const

function onCurve(points: readonly [number, number][], share: number): [number, number] {
  const [first = [0, 0], ...others] = points
  if (others.length === 0) return first
  const next = others.map(([x, y], at): [number, number] => {
    const [lastX, lastY] = points[at] ?? [x, y]
    return [lastX + share * (x - lastX), lastY + share * (y - lastY)]
  })
  return onCurve(next, share)
}
