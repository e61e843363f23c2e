/** Where something lies, in points from the upper left corner of the page. */
export interface Box {
  readonly left: number
  readonly top: number
  readonly right: number
  readonly bottom: number
}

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
export function isIn(inner: Box, { left, top, right, bottom }: Box): boolean {
  const [x, y] = [(inner.left + inner.right) / 2, (inner.top + inner.bottom) / 2]
  return x >= left && x < right && y >= top && y < bottom
}

/** Whether a box lies in another one, or reaches over it by no more than so much. */
export function isWithin(inner: Box, outer: Box, over: number): boolean {
  return (
    inner.left >= outer.left - over &&
    inner.top >= outer.top - over &&
    inner.right <= outer.right + over &&
    inner.bottom <= outer.bottom + over
  )
}

/** Whether no side of a box lies further than so much from that of the other. */
export function areSame(a: Box, b: Box, apart: number): boolean {
  return isWithin(a, b, apart) && isWithin(b, a, apart)
}

/** What two boxes share. It may be empty: its sides have changed places then. */
export function common(box: Box, other = box): Box {
  return {
    left: Math.max(box.left, other.left),
    top: Math.max(box.top, other.top),
    right: Math.min(box.right, other.right),
    bottom: Math.min(box.bottom, other.bottom),
  }
}

export function union(a: Box, b: Box): Box {
  return {
    left: Math.min(a.left, b.left),
    top: Math.min(a.top, b.top),
    right: Math.max(a.right, b.right),
    bottom: Math.max(a.bottom, b.bottom),
  }
}

export function boxAround(boxes: readonly Box[]): Box {
  const [first = { left: 0, top: 0, right: 0, bottom: 0 }, ...others] = boxes
  return others.reduce(union, first)
}

export function boxOfPoints(points: readonly (readonly [x: number, y: number])[]): Box {
  const [xs, ys] = [points.map(([x]) => x), points.map(([, y]) => y)]
  return { left: Math.min(...xs), top: Math.min(...ys), right: Math.max(...xs), bottom: Math.max(...ys) }
}
