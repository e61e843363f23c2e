import { type Box, isWithin } from '../boxes'
import type { DrawnRule, Stroke } from '../tables/drawn_lines'
import { isText, type Words } from '../words'
import type { Side } from './panel'
import { placeOf } from './places'

/** Something drawn that may belong to the texts in it. */
export interface PanelBox extends Box {
  readonly colour?: string
  readonly stroke?: Stroke
  /** Of which it consists, where these were drawn apart. */
  readonly lines?: readonly DrawnRule[]
  /** It is a line on the left of its texts. */
  readonly isBeside?: boolean
}

/** How far a line may lie from the side that it belongs to. */
const slack = 4

/** A frame and its ground are often drawn apart, and the frame as a ground that is a little larger. The largest come first. */
export function merged(boxes: readonly PanelBox[]): PanelBox[] {
  const whole: PanelBox[] = []
  for (const box of boxes) {
    const at = whole.findIndex((around) => isWithin(box, around, 0.5) && isWithin(around, box, slack))
    const around = whole[at]
    if (!around) {
      whole.push(underTitle(box, whole))
      continue
    }
    const thickness = box.left - around.left
    const edge = around.colour && box.colour && thickness > 0.2 ? { thickness, colour: around.colour } : undefined
    whole[at] = { ...around, colour: box.colour ?? around.colour, stroke: around.stroke ?? box.stroke ?? edge }
  }
  return whole
}

/** Of a box whose title stands on its own ground, what is seen of this at the sides of the text is its frame. */
function underTitle(box: PanelBox, larger: readonly PanelBox[]): PanelBox {
  const thicknessIn = ({ left, right, bottom }: Box) => [box.left - left, right - box.right, bottom - box.bottom]
  const isEdge = (thickness: number) => thickness > 0.2 && thickness < slack
  const around = larger.find((other) => other.colour && box.top > other.top && thicknessIn(other).every(isEdge))
  if (!around?.colour || !box.colour || box.stroke) return box
  const stroke = { thickness: box.left - around.left, colour: around.colour }
  return { ...around, top: box.top, colour: box.colour, stroke }
}

/** Four lines around texts. */
export function framesOf(level: readonly DrawnRule[], upright: readonly DrawnRule[]): PanelBox[] {
  const isAt = (a: number, b: number) => Math.abs(a - b) < slack
  return level.flatMap((top) => {
    const sides = upright.filter((side) => isAt(side.from, top.at) && side.to - side.from > 2 * slack)
    const [left, right] = [top.from, top.to].map((end) => sides.find((side) => isAt(side.at, end)))
    const bottom =
      left && level.find((other) => isAt(other.at, left.to) && isAt(other.from, top.from) && isAt(other.to, top.to))
    return left && right && bottom
      ? [{ left: left.at, top: top.at, right: right.at, bottom: bottom.at, lines: [top, left, right, bottom] }]
      : []
  })
}

/** How far a text stands from what is on its left, in heights of the text. */
const nearest = 4

/** Quotes have a line on their left, as high as they are. What stands on both sides of one are columns. */
export function barsBeside(
  words: readonly Words[],
  upright: readonly DrawnRule[],
  level: readonly DrawnRule[],
): PanelBox[] {
  return upright.flatMap(({ at, from, to }) => {
    const beside = words.filter((part) => {
      // Texts far on its left stand in a column of their own.
      const isFar = part.x + part.width < at - nearest * part.size
      return isText(part) && !isFar && part.y > from && part.y - 0.7 * part.size < to
    })
    const [first] = beside
    const isOfFrame = level.some(
      (rule) => rule.from < at + 2 && rule.to > at - 2 && rule.at > from - 2 && rule.at < to + 2,
    )
    // Squares before the entries of a list are shorter.
    if (!first || isOfFrame || to - from < 0.9 * first.size) return []
    const { left, top, right, bottom } = placeOf(beside)
    const isNear = left > at && left - at < nearest * first.size
    const isAsHigh = top - from < 2.5 * first.size && to - bottom < 1.5 * first.size
    // Wide room stands between columns of the page.
    const goesOn = (part: Words) =>
      part.x - at < nearest * part.size ||
      beside.some(
        ({ x, y, width }) => Math.abs(y - part.y) < part.size && x < part.x && x + width > part.x - nearest * part.size,
      )
    return isNear && isAsHigh && beside.every(goesOn)
      ? [{ left: at, top: from, right: right + first.size, bottom: to, isBeside: true }]
      : []
  })
}

/** The lines along the sides of a box. */
export function sidesOf(
  box: Box,
  level: readonly DrawnRule[],
  upright: readonly DrawnRule[],
): ReadonlyMap<Side, DrawnRule> {
  const find = (side: Side, lines: readonly DrawnRule[], from: number, to: number): [Side, DrawnRule][] => {
    const line = lines.find((rule) => {
      const isAlong = Math.min(rule.to, to) - Math.max(rule.from, from) > 0.8 * Math.max(to - from, rule.to - rule.from)
      return isAlong && Math.abs(rule.at - box[side]) < slack
    })
    return line ? [[side, line]] : []
  }
  return new Map([
    ...(['top', 'bottom'] as const).flatMap((side) => find(side, level, box.left, box.right)),
    ...(['left', 'right'] as const).flatMap((side) => find(side, upright, box.top, box.bottom)),
  ])
}
