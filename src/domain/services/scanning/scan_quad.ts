/** In shares of the upright photo's sides. */
export interface ScanPoint {
  readonly x: number
  readonly y: number
}

/** Where the four corners of a sheet lie in a photo. */
export type ScanQuad = readonly [topLeft: ScanPoint, topRight: ScanPoint, bottomRight: ScanPoint, bottomLeft: ScanPoint]

/** The whole photo, or a frame that far within it. */
export function fullFrame(inset = 0.02): ScanQuad {
  const near = Math.min(0.45, Math.max(0, inset))
  const far = 1 - near
  return [
    { x: near, y: near },
    { x: far, y: near },
    { x: far, y: far },
    { x: near, y: far },
  ]
}

/** The share of the photo within the corners. */
export function areaOf(quad: ScanQuad): number {
  const sum = edgesOf(quad).reduce((sum, [from, to]) => sum + from.x * to.y - to.x * from.y, 0)
  return Math.abs(sum) / 2
}

export type Edge = readonly [from: ScanPoint, to: ScanPoint]

function edgesOf([topLeft, topRight, bottomRight, bottomLeft]: ScanQuad): readonly [Edge, Edge, Edge, Edge] {
  return [
    [topLeft, topRight],
    [topRight, bottomRight],
    [bottomRight, bottomLeft],
    [bottomLeft, topLeft],
  ]
}

/** Which side of an edge a point lies on, by its sign; 0 on the edge. */
export function sideOf([from, to]: Edge, { x, y }: ScanPoint): number {
  return (to.x - from.x) * (y - from.y) - (to.y - from.y) * (x - from.x)
}

/** Whether the corners enclose something: neither crossed nor folded in, and no mere sliver. Either way round will do. */
export function isValid(quad: ScanQuad): boolean {
  const isPlace = quad.every(({ x, y }) => Number.isFinite(x) && Number.isFinite(y))
  return isPlace && isConvex(quad, 1e-5) && areaOf(quad) >= 0.02
}

/** Whether a camera can see a sheet that has its corners there, however small. */
export function isConvex(quad: ScanQuad, leastTurn = Number.MIN_VALUE): boolean {
  const turns = edgesOf(quad).map((edge, at) => sideOf(edge, quad[(at + 2) % 4] as ScanPoint))
  return turns.every((turn) => turn >= leastTurn) || turns.every((turn) => turn <= -leastTurn)
}

export function clamped(quad: ScanQuad): ScanQuad {
  const [topLeft, topRight, bottomRight, bottomLeft] = quad
  return [clampPoint(topLeft), clampPoint(topRight), clampPoint(bottomRight), clampPoint(bottomLeft)]
}

function clampPoint({ x, y }: ScanPoint): ScanPoint {
  return { x: Math.min(1, Math.max(0, x)), y: Math.min(1, Math.max(0, y)) }
}

/** The corner stays within the photo. */
export function replacePoint(quad: ScanQuad, corner: number, point: ScanPoint): ScanQuad {
  return quad.with(Math.min(3, Math.max(0, corner)), clampPoint(point)) as unknown as ScanQuad
}

export function distance(one: ScanPoint, other: ScanPoint): number {
  return Math.hypot(one.x - other.x, one.y - other.y)
}
