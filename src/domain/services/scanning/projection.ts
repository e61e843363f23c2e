export interface Point {
  readonly x: number
  readonly y: number
}

/** From the top left, clockwise. */
export type Quad = readonly [Point, Point, Point, Point]

/** What a value is at the top left corner of a flat sheet, and how much it grows from there to the right and downwards. */
export type Growth = readonly [start: number, across: number, down: number]

/** Where a camera sees each place on a flat sheet: its x and y, each divided by its depth. */
export interface Projection {
  readonly x: Growth
  readonly y: Growth
  readonly depth: Growth
}

export function projectionOf([topLeft, topRight, bottomRight, bottomLeft]: Quad): Projection {
  const right = minus(topRight, bottomRight)
  const low = minus(bottomLeft, bottomRight)
  const rest = minus(minus(topLeft, topRight), low)
  const area = cross(right, low)
  // How much farther away the right and the lower edge are.
  const [across, down] = [cross(rest, low) / area, cross(right, rest) / area]
  const growthOf = (axis: 'x' | 'y'): Growth => [
    topLeft[axis],
    topRight[axis] * (1 + across) - topLeft[axis],
    bottomLeft[axis] * (1 + down) - topLeft[axis],
  ]
  return { x: growthOf('x'), y: growthOf('y'), depth: [1, across, down] }
}

/** A place from 0 to 1 across and down the sheet, as it is seen. */
export function placeOn({ x, y, depth }: Projection, across: number, down: number): Point {
  const at = ([start, right, low]: Growth) => start + right * across + low * down
  return { x: at(x) / at(depth), y: at(y) / at(depth) }
}

function minus(one: Point, other: Point): Point {
  return { x: one.x - other.x, y: one.y - other.y }
}

function cross(one: Point, other: Point): number {
  return one.x * other.y - one.y * other.x
}
