import { type Point, projectionOf, type Quad } from './projection'
import type { StraightEdge } from './straight_edges'

/** What speaks for four edges being the sides of a sheet, and how much. Measured on 600 photos whose sheet is known. */
const worth = {
  /** How much of the side that is seen least has a step, then of the next one and of the other two. */
  worstSide: 21,
  nextSide: 20,
  otherSides: 24,
  /** How far the colours change across the faintest side. */
  faintestStep: 2.3,
  /** Paper is smooth along its sides, tables are mostly rough. */
  roughInside: -60,
  roughOutside: 61,
  brighterInside: -1.1,
  /** Sides that go on behind the corners are a shadow's, a table's, or those of a larger sheet. */
  sameBeyond: -15,
  stepsBeyond: -4,
  size: 4.5,
  /** A sheet has right angles. */
  skew: -35,
} as const

export type Clues = Record<keyof typeof worth, number>

export function scoreOf(clues: Clues): number {
  return Object.entries(worth).reduce((sum, [clue, weight]) => sum + weight * clues[clue as keyof Clues], 0)
}

/** At the corners themselves edges are rounded off. */
const cornerSize = 2

/** Where a side lies along its edge, without its corners. */
function stretchOf({ across }: StraightEdge, quad: Quad, at: number): readonly [number, number] {
  const along = ({ x, y }: Point) => y * across.x - x * across.y
  const [one, other] = [along(quad[at] as Point), along(quad[(at + 1) % 4] as Point)]
  return one < other ? [one + cornerSize, other - cornerSize] : [other + cornerSize, one - cornerSize]
}

/** The mean of what was summed up along an edge, over a part of it. */
function meanOf(sums: Float32Array, from: number, to: number): number {
  const middle = sums.length / 2 - 1
  const at = (place: number) => sums[Math.min(sums.length - 1, Math.max(0, Math.round(place + middle)))] as number
  return (at(to) - at(from)) / Math.max(1, to - from)
}

/** How much of a side is seen. */
export function seenShare(edge: StraightEdge, quad: Quad, at: number): number {
  return meanOf(edge.steps, ...stretchOf(edge, quad, at))
}

export function cluesOf(
  sides: readonly StraightEdge[],
  quad: Quad,
  { share, width, height }: { share: number; width: number; height: number },
): Clues {
  const middle = { x: meanBy(quad, ({ x }) => x), y: meanBy(quad, ({ y }) => y) }
  const seen = sides.map((side, at) => lookAt(side, stretchOf(side, quad, at), middle, Math.max(width, height) / 20))
  const [worstSide, nextSide, third, fourth] = seen.map(({ steps }) => steps).sort((one, other) => one - other) as [
    number,
    number,
    number,
    number,
  ]
  // Of a sheet that the photo cuts off, nothing is known beyond the border.
  const whole = seen.filter((_, at) => !sides[at]?.isBorder)
  return {
    worstSide,
    nextSide,
    otherSides: (third + fourth) / 2,
    faintestStep: Math.log(0.025 + Math.min(...whole.map(({ rise }) => rise))),
    roughInside: Math.max(...seen.map(({ roughInside }) => roughInside)),
    roughOutside: meanBy(whole, ({ roughOutside }) => roughOutside),
    brighterInside: Math.min(...whole.map(({ brighterInside }) => brighterInside)),
    sameBeyond: meanBy(whole, ({ sameBeyond }) => sameBeyond),
    stepsBeyond: meanBy(whole, ({ stepsBeyond }) => stepsBeyond),
    size: Math.sqrt(share),
    skew: Math.min(0.3, skewOf(quad, width, height)),
  }
}

function meanBy<Item>(items: readonly Item[], measure: (item: Item) => number): number {
  return items.reduce((sum, item) => sum + measure(item), 0) / items.length
}

function lookAt(edge: StraightEdge, [from, to]: readonly [number, number], middle: Point, beyond: number) {
  const inside = middle.x * edge.across.x + middle.y * edge.across.y > edge.away ? 1 : 0
  const mean = (sums: Float32Array | undefined) => (sums ? meanOf(sums, from, to) : 0)
  const rises = edge.rises.map(mean)
  const power = rises.reduce((sum, rise) => sum + rise * rise, 0)
  const further = [
    [from - 2 * cornerSize - beyond, from - 2 * cornerSize],
    [to + 2 * cornerSize, to + 2 * cornerSize + beyond],
  ] as const
  let [sameBeyond, stepsBeyond] = [0, 0]
  for (const [start, end] of further) {
    if (start < edge.start || end > edge.end) continue
    const alike = edge.rises.reduce(
      (sum, sums, colour) => sum + meanOf(sums, start, end) * (rises[colour] as number),
      0,
    )
    sameBeyond += Math.min(1, Math.max(0, alike / Math.max(power, 0.005))) / 2
    stepsBeyond += meanOf(edge.steps, start, end) / 2
  }
  return {
    steps: mean(edge.steps),
    rise: Math.sqrt(power),
    roughInside: mean(edge.roughness[inside]),
    roughOutside: mean(edge.roughness[1 - inside]),
    brighterInside: mean(edge.brightness[inside]) - mean(edge.brightness[1 - inside]),
    sameBeyond,
    stepsBeyond,
  }
}

const focalLengths = Array.from({ length: 12 }, (_, step) => 0.6 * 2.2 ** (step / 11))

/** How far from a right angle the sides are at best, for a phone's camera. */
function skewOf(corners: Quad, width: number, height: number): number {
  const long = Math.max(width, height)
  const fromMiddle = corners.map(({ x, y }) => ({ x: (x - width / 2) / long, y: (y - height / 2) / long }))
  const { x, y, depth } = projectionOf(fromMiddle as unknown as Quad)
  const along = (one: 1 | 2, other: 1 | 2) => x[one] * x[other] + y[one] * y[other]
  const [across, down, angle] = [along(1, 1), along(2, 2), along(1, 2)]
  const skews = focalLengths.map((focal) => {
    const far = focal * focal
    const [width, height] = [across / far + depth[1] * depth[1], down / far + depth[2] * depth[2]]
    return Math.abs(angle / far + depth[1] * depth[2]) / Math.sqrt(width * height)
  })
  return Math.min(...skews)
}
