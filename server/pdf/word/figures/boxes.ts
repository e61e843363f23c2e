import type { Box } from '../tables/drawn_lines'

export const widthOf = ({ left, right }: Box) => right - left
export const heightOf = ({ top, bottom }: Box) => bottom - top
export const areaOf = (box: Box) => widthOf(box) * heightOf(box)
export const shorterSide = (box: Box) => Math.min(widthOf(box), heightOf(box))
export const longerSide = (box: Box) => Math.max(widthOf(box), heightOf(box))

/** The room between two boxes, across and down. It is negative where they share some. */
export function gapsBetween(a: Box, b: Box): readonly [across: number, down: number] {
  return [Math.max(a.left - b.right, b.left - a.right), Math.max(a.top - b.bottom, b.top - a.bottom)]
}

export function isNear(a: Box, b: Box, gap: number): boolean {
  return Math.max(...gapsBetween(a, b)) <= gap
}

/** Whether the middle of a box lies in another one. */
export function isIn(box: Box, outer: Box): boolean {
  const [x, y] = [(box.left + box.right) / 2, (box.top + box.bottom) / 2]
  return x > outer.left && x < outer.right && y > outer.top && y < outer.bottom
}

export function union(a: Box, b: Box): Box {
  return {
    left: Math.min(a.left, b.left),
    top: Math.min(a.top, b.top),
    right: Math.max(a.right, b.right),
    bottom: Math.max(a.bottom, b.bottom),
  }
}
