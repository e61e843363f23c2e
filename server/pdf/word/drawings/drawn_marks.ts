import { OPS } from '../../libraries/pdf_reader'
import type { DrawnRule, Pen } from '../tables/drawn_lines'
import type { Words } from '../words'
import { fills, fillsAndStrokes, type Path } from './paths'

/** A dot, ring, square or tick as large as one in a text. */
export interface Mark {
  readonly sign: string
  readonly x: number
  /** Its middle. */
  readonly y: number
  readonly size: number
  /** As "rrggbb". */
  readonly colour?: string
}

/** Larger ones are boxes to tick. */
const largestDot = 12
const largestRing = 6
const largestBox = 16

/** Tells what a path shows when it may be the mark of a list or a box to tick, by the ways to its corners on the page. */
export function markOf(
  [use, [points], bounds]: Path,
  place: (x: number, y: number) => readonly number[],
  { fill, stroke }: Pick<Pen, 'fill' | 'stroke'>,
): Mark | undefined {
  const [left, bottom, right, top] = bounds ?? []
  if (left === undefined || bottom === undefined || right === undefined || top === undefined || !points)
    return undefined
  const [[x1 = 0, y1 = 0], [x2 = 0, y2 = 0]] = [place(left, bottom), place(right, top)]
  const [width, height] = [Math.abs(x2 - x1), Math.abs(y2 - y1)]
  const mark = { x: Math.min(x1, x2), y: (y1 + y2) / 2, size: width }
  if (width < 1.5 || width > largestBox) return undefined
  if (use === OPS.stroke && isTick(points, place)) return { ...mark, sign: '☑' }
  if (Math.abs(width - height) > 0.2 * width) return undefined
  const isFilled = fills.has(use) || (fillsAndStrokes.has(use) && fill === stroke)
  // Rings in lists are small.
  if (width > largestDot || (!isFilled && isRound(points) && width > largestRing)) {
    const sign = isRound(points) ? '○' : points[6] === 2 ? '□' : undefined
    return isFilled || !sign ? undefined : { ...mark, sign }
  }
  const sign = isRound(points) ? (isFilled ? '•' : '◦') : isFilled && isSquare(points) ? '▪' : undefined
  return sign && { ...mark, sign }
}

/** Parts the marks of lists from the boxes before answers, where a dot in a ring is a tick. */
export function partedMarks(marks: readonly Mark[]) {
  const isBox = ({ sign }: Mark) => /[□○☑]/.test(sign)
  const isWithin = (dot: Mark, box: Mark) =>
    Math.abs(dot.x + dot.size / 2 - box.x - box.size / 2) < 2 && Math.abs(dot.y - box.y) < 2
  const [boxes, dots] = [marks.filter(isBox), marks.filter((mark) => !isBox(mark))]
  return {
    bullets: dots.filter((dot) => !boxes.some((box) => isWithin(dot, box))),
    boxes: boxes.map((box) => {
      // A larger one is the ground of its ring.
      const isTicked = dots.some((dot) => dot.size < 0.7 * box.size && isWithin(dot, box))
      return isTicked ? { ...box, sign: '☑' } : box
    }),
  }
}

/** TeX draws squares as lines that are as thick as they are long. */
export function thickDots(rules: readonly DrawnRule[]): Mark[] {
  return rules.flatMap(({ isLevel, at, from, to, thickness }) => {
    const size = to - from
    if (size < 1.5 || size > largestDot || Math.abs(thickness - size) > 0.2 * size) return []
    const [x, y] = isLevel ? [from, at] : [at - size / 2, (from + to) / 2]
    return [{ sign: '▪', x, y, size }]
  })
}

/** Two lines: a short one down, and a longer one up. */
function isTick(points: Float32Array, place: (x: number, y: number) => readonly number[]): boolean {
  const [, x1 = 0, y1 = 0, , x2 = 0, y2 = 0, , x3 = 0, y3 = 0] = points
  const [[left = 0, start = 0], [middle = 0, bottom = 0], [right = 0, top = 0]] = [
    place(x1, y1),
    place(x2, y2),
    place(x3, y3),
  ]
  return points.length === 9 && left < middle && middle < right && bottom > start && start > top
}

/** Each part of a path begins with its kind: 0 goes to its start, 1 draws a line, 2 a curve, 4 goes back. */
function isRound(points: Float32Array): boolean {
  return points[3] === 2
}

function isSquare(points: Float32Array): boolean {
  const [, x1, y1, , x2, y2, , x3, y3, , x4, y4] = points
  const isUpright =
    (x1 === x2 && y2 === y3 && x3 === x4 && y4 === y1) || (y1 === y2 && x2 === x3 && y3 === y4 && x4 === x1)
  return points.length > 12 && points.length < 18 && isUpright
}

/** More are the points of a drawing. */
const most = 100

/** Browsers draw the marks of lists. Here they stand before their texts. */
export function withMarks(all: readonly Words[], marks: readonly Mark[]): readonly Words[] {
  if (marks.length > most) return all
  const before = new Map<Words, Words>()
  for (const { sign, x, y, size } of marks) {
    const line = all.filter((words) => words.text.trim() && y < words.y && y > words.y - 0.8 * words.size)
    const next = line.filter((words) => words.x > x).sort((a, b) => a.x - b.x)[0]
    const isFirst = !line.some((words) => words.x < x && words.x + words.width > x - 3 * words.size)
    // Numbers may stand on balls, and what is as large as a letter is no mark of a list.
    if (!next || !isFirst || size > 0.8 * next.size || next.x < x + size / 2 || next.x > x + size + 2 * next.size)
      continue
    before.set(next, { text: sign, x, y: next.y, width: size, size: next.size, font: next.font })
  }
  return all.flatMap((words) => [before.get(words) ?? [], words].flat())
}
