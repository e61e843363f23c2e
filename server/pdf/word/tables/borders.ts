import { BorderStyle } from 'docx'
import type { Stroke } from './drawn_lines'

/** The lines around something. Sides without one have none. */
export interface Sides {
  readonly top?: Stroke
  readonly bottom?: Stroke
  readonly left?: Stroke
  readonly right?: Stroke
}

/** Word counts in eighths of a point. */
export function borderOf(stroke: Stroke | undefined) {
  if (!stroke) return { style: BorderStyle.NONE, size: 0 }
  const size = Math.max(2, Math.min(48, Math.round(8 * stroke.thickness)))
  const { DASHED, DOUBLE, SINGLE } = BorderStyle
  return { style: stroke.isDashed ? DASHED : stroke.isDouble ? DOUBLE : SINGLE, size, color: stroke.colour }
}

export function bordersOf({ top, bottom, left, right }: Sides) {
  return {
    ...(top && { top: borderOf(top) }),
    ...(bottom && { bottom: borderOf(bottom) }),
    ...(left && { left: borderOf(left) }),
    ...(right && { right: borderOf(right) }),
  }
}
