import type { Point, Quad } from './projection'
import { isConvex } from './scan_quad'
import { cluesOf, scoreOf, seenShare } from './sheet_clues'
import type { LightView, StraightEdge } from './straight_edges'

export interface LikelySheet {
  readonly corners: Quad
  readonly score: number
}

const leastSeen = 0.6
const smallestShare = 0.08

/** All sheets that straight edges may enclose, the likeliest first. */
export function likelySheets(edges: readonly StraightEdge[], { width, height }: LightView): LikelySheet[] {
  const crossings = edges.map((one) => edges.map((other) => crossingOf(one, other)))
  const isInside = (point: Point | undefined): point is Point =>
    !!point && Math.abs(point.x / width - 0.5) < 0.52 && Math.abs(point.y / height - 0.5) < 0.52
  const opposite = edges.flatMap((one, at) =>
    edges.flatMap((other, place) => (place > at && areOpposite(one, other) ? [[at, place] as const] : [])),
  )
  const sheets: LikelySheet[] = []
  for (const [index, [first, third]] of opposite.entries()) {
    for (let next = index + 1; next < opposite.length; next++) {
      const [second, fourth] = opposite[next] as readonly [number, number]
      const corners = [
        crossings[fourth]?.[first],
        crossings[first]?.[second],
        crossings[second]?.[third],
        crossings[third]?.[fourth],
      ]
      if (!corners.every(isInside)) continue
      const sides = [first, second, third, fourth].map((side) => edges[side] as StraightEdge)
      if (sides.filter(({ isBorder }) => isBorder).length > 1) continue
      const quad = corners as unknown as Quad
      if (sides.some((side, at) => seenShare(side, quad, at) < leastSeen)) continue
      const share = areaOf(quad) / (width * height)
      if (share < smallestShare || !isConvex(quad) || isNarrowing(quad)) continue
      sheets.push({ corners: quad, score: scoreOf(cluesOf(sides, quad, { share, width, height })) })
    }
  }
  return sheets.sort((one, other) => other.score - one.score)
}

function areOpposite({ across: one }: StraightEdge, { across: other }: StraightEdge): boolean {
  return Math.abs(one.x * other.x + one.y * other.y) > 0.75
}

function crossingOf(one: StraightEdge, other: StraightEdge): Point | undefined {
  const turn = one.across.x * other.across.y - one.across.y * other.across.x
  if (Math.abs(turn) < 0.5) return undefined
  return {
    x: (one.away * other.across.y - other.away * one.across.y) / turn,
    y: (one.across.x * other.away - other.across.x * one.away) / turn,
  }
}

/** One side far shorter than the one opposite: no sheet leans that far, but shadows cross like this. */
function isNarrowing(quad: Quad): boolean {
  const [top, right, bottom, left] = quad.map((from, at) => {
    const to = quad[(at + 1) % 4] as Point
    return Math.hypot(to.x - from.x, to.y - from.y)
  }) as [number, number, number, number]
  return Math.min(top / bottom, bottom / top, left / right, right / left) < 0.4
}

function areaOf(quad: Quad): number {
  const sum = quad.reduce((sum, from, at) => {
    const to = quad[(at + 1) % 4] as Point
    return sum + from.x * to.y - to.x * from.y
  }, 0)
  return Math.abs(sum) / 2
}
