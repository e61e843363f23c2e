export interface Point {
  readonly x: number
  readonly y: number
}

/** From the top left, clockwise. */
export type Quad = readonly [Point, Point, Point, Point]

/**
 * The centres of a code's three large marks (lower left, upper left, upper right), and of the small one from version 2
 * on, by the corners that the code has in the picture.
 */
export function markCentres(corners: Quad, version: number): Point[] {
  const modules = 4 * version + 17
  const marks = [
    [3.5, modules - 3.5],
    [3.5, 3.5],
    [modules - 3.5, 3.5],
    [modules - 6.5, modules - 6.5],
  ] as const
  return marks.slice(0, version === 1 ? 3 : 4).map(([x, y]) => placeOn(corners, x / modules, y / modules))
}

/** Where a place on a flat square, from 0 to 1, is seen when the square's corners are seen there. */
function placeOn([topLeft, topRight, bottomRight, bottomLeft]: Quad, across: number, down: number): Point {
  const right = minus(topRight, bottomRight)
  const low = minus(bottomLeft, bottomRight)
  const rest = minus(minus(topLeft, topRight), minus(bottomLeft, bottomRight))
  const area = cross(right, low)
  // How much farther away the right and the lower edge are.
  const far = { x: cross(rest, low) / area, y: cross(right, rest) / area }
  const depth = 1 + far.x * across + far.y * down
  const seen = (axis: 'x' | 'y') =>
    (topLeft[axis] +
      (topRight[axis] * (1 + far.x) - topLeft[axis]) * across +
      (bottomLeft[axis] * (1 + far.y) - topLeft[axis]) * down) /
    depth
  return { x: seen('x'), y: seen('y') }
}

function minus(one: Point, other: Point): Point {
  return { x: one.x - other.x, y: one.y - other.y }
}

function cross(one: Point, other: Point): number {
  return one.x * other.y - one.y * other.x
}
