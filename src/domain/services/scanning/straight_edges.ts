import type { Raster } from '@/core/pictures/raster'
import type { Point } from './projection'

/** Colours as logarithms: paper differs from its table by the same step in the shade and in the sun. */
export interface LightView {
  readonly width: number
  readonly height: number
  /** Red, green and blue; 0.1 more is a tenth brighter. */
  readonly colours: readonly Float32Array[]
}

export function lightViewOf({ width, height, data }: Raster): LightView {
  // In the dark, noise must not look like large steps.
  const logarithms = Float32Array.from({ length: 256 }, (_, value) => Math.log(value + 12))
  const colours = [0, 1, 2].map((colour) =>
    new Float32Array(width * height).map((_, pixel) => logarithms[data[4 * pixel + colour] as number] as number),
  )
  return { width, height, colours }
}

/**
 * A straight line through the whole photo that colours change at. What lies along it is kept as running sums, by the
 * distance along the line: any stretch of it is known by two of them.
 */
export interface StraightEdge {
  /** The way across the line, of length 1. */
  readonly across: Point
  /** How far across the photo's top left corner lies from it. */
  readonly away: number
  /** How many places have a clear step. */
  readonly steps: Float32Array
  /** How far each colour steps up. */
  readonly rises: readonly Float32Array[]
  /** How rough and how bright it is beside the line: before it, and behind it. */
  readonly roughness: readonly Float32Array[]
  readonly brightness: readonly Float32Array[]
  /** The stretch that lies in the photo. */
  readonly start: number
  readonly end: number
  /** The photo ends there. */
  readonly isBorder?: boolean
}

const directions = 180
const mostEdges = 50

/** Weaker ones are noise; stronger ones count no more, or the lines of a table would hide white paper on white cloth. */
const weakestStep = 0.06
const fullStep = 0.15

/** The longest and clearest straight edges of a small photo, for which every pixel votes that may lie on them; then its borders. */
export function straightEdgesOf(view: LightView): StraightEdge[] {
  const { width, height } = view
  const farthest = Math.ceil(Math.hypot(width, height))
  const places = 2 * farthest + 1
  const ways = Array.from({ length: directions }, (_, direction) => {
    const angle = (direction * Math.PI) / directions
    return { x: Math.cos(angle), y: Math.sin(angle) }
  })
  const votes = new Float32Array(directions * places)
  for (let y = 1; y < height - 1; y++) {
    for (let x = 1; x < width - 1; x++) {
      const { step, angle } = slopeAt(view, y * width + x)
      if (step < weakestStep) continue
      const direction = Math.round((angle / Math.PI) * directions) + 2 * directions
      for (let near = direction - 3; near <= direction + 3; near++) {
        const way = ways[near % directions] as Point
        const line = (near % directions) * places + Math.round(x * way.x + y * way.y) + farthest
        votes[line] = (votes[line] as number) + Math.min(step, fullStep)
      }
    }
  }
  const found = peaksOf(votes, places)
    .slice(0, mostEdges)
    .map((line) => edgeAlong(view, ways[Math.floor(line / places)] as Point, (line % places) - farthest))
  return [...found, ...bordersOf(view)]
}

/** Where the photo cuts off a sheet, that ends there: a little worse than an edge that is seen. */
const borderSteps = 0.8

function bordersOf(view: LightView): StraightEdge[] {
  const [right, down] = [
    { x: 1, y: 0 },
    { x: 0, y: 1 },
  ]
  const borders = [
    edgeAlong(view, right, 0),
    edgeAlong(view, right, view.width - 1),
    edgeAlong(view, down, 0),
    edgeAlong(view, down, view.height - 1),
  ]
  return borders.map((border) => ({ ...border, isBorder: true, steps: border.steps.map((_, at) => at * borderSteps) }))
}

/** Of the colour that changes most. */
function slopeAt({ width, colours }: LightView, at: number): { step: number; angle: number } {
  let most = 0
  let right = 0
  let down = 0
  for (const values of colours) {
    const falling = (values[at + width + 1] as number) - (values[at - width - 1] as number)
    const rising = (values[at - width + 1] as number) - (values[at + width - 1] as number)
    const x = falling + rising + 2 * ((values[at + 1] as number) - (values[at - 1] as number))
    const y = falling - rising + 2 * ((values[at + width] as number) - (values[at - width] as number))
    const power = x * x + y * y
    if (power <= most) continue
    most = power
    right = x
    down = y
  }
  return { step: Math.sqrt(most) / 4, angle: most > 0 ? Math.atan2(down, right) : 0 }
}

/** Lines with more votes than all that are nearly the same, the clearest first. */
function peaksOf(votes: Float32Array, places: number): number[] {
  const smooth = votes.map((count, line) => count + ((votes[line - 1] ?? 0) + (votes[line + 1] ?? 0)) / 2)
  const countAt = (direction: number, place: number) => {
    const turned = (direction + directions) % directions
    // A line seen from its other side lies as far away on the other side of the corner.
    return smooth[turned * places + (turned === direction ? place : places - 1 - place)] ?? 0
  }
  const peaks: number[] = []
  for (let line = 0; line < smooth.length; line++) {
    const count = smooth[line] as number
    if (count < 8 * fullStep) continue
    const [direction, place] = [Math.floor(line / places), line % places]
    let isPeak = true
    for (let turn = -3; turn <= 3 && isPeak; turn++) {
      for (let shift = -2; shift <= 2 && isPeak; shift++) {
        const other = countAt(direction + turn, place + shift)
        isPeak = other < count || (other === count && (turn > 0 || (turn === 0 && shift >= 0)))
      }
    }
    if (isPeak) peaks.push(line)
  }
  return peaks.sort((one, other) => (smooth[other] as number) - (smooth[one] as number))
}

const clearStep = 0.11
const reach = 5

function edgeAlong(view: LightView, across: Point, away: number): StraightEdge {
  const { width, height, colours } = view
  const farthest = Math.ceil(Math.hypot(width, height))
  const newSums = () => new Float32Array(2 * farthest + 2)
  const steps = newSums()
  const rises = colours.map(newSums)
  const roughness = [newSums(), newSums()]
  const brightness = [newSums(), newSums()]
  const add = (sums: Float32Array | undefined, at: number, value: number) => {
    if (sums) sums[at + 1] = (sums[at] as number) + value
  }
  let [start, end] = [farthest, -farthest]
  const before = [0, 0]
  for (let at = 0; at <= 2 * farthest; at++) {
    const along = at - farthest
    const [x, y] = [away * across.x - along * across.y, away * across.y + along * across.x]
    const isInside = x >= 0 && y >= 0 && x <= width - 1 && y <= height - 1
    const profiles = isInside ? profilesAt(view, x, y, across) : flat
    if (isInside) [start, end] = [Math.min(start, along), along]
    const middle = clearestMiddle(profiles)
    add(steps, at, riseAt(profiles, middle) > clearStep ? 1 : 0)
    for (let colour = 0; colour < 3; colour++) add(rises[colour], at, rise(profiles[colour] as Float32Array, middle))
    for (let side = 0; side < 2; side++) {
      const bright = meanOfThree(profiles[1] as Float32Array, side * (2 * reach - 2))
      const change = along > start ? Math.min(0.3, Math.abs(bright - (before[side] as number))) : 0
      add(roughness[side], at, isInside ? change : 0)
      add(brightness[side], at, bright)
      before[side] = bright
    }
  }
  return { across, away, steps, rises, roughness, brightness, start, end }
}

const flat = [0, 1, 2].map(() => new Float32Array(2 * reach + 1))
const profiles = [0, 1, 2].map(() => new Float32Array(2 * reach + 1))

/** The colours on the way across an edge. */
function profilesAt({ width, height, colours }: LightView, x: number, y: number, across: Point): Float32Array[] {
  for (let shift = -reach; shift <= reach; shift++) {
    const column = Math.min(width - 1, Math.max(0, Math.round(x + across.x * shift)))
    const row = Math.min(height - 1, Math.max(0, Math.round(y + across.y * shift)))
    for (let colour = 0; colour < 3; colour++) {
      const profile = profiles[colour] as Float32Array
      profile[shift + reach] = (colours[colour] as Float32Array)[row * width + column] as number
    }
  }
  return profiles
}

/** The line may lie a pixel off. */
function clearestMiddle(profiles: readonly Float32Array[]): number {
  let best = reach
  for (const middle of [reach - 1, reach + 1]) if (riseAt(profiles, middle) > riseAt(profiles, best)) best = middle
  return best
}

function riseAt(profiles: readonly Float32Array[], middle: number): number {
  let most = 0
  for (let colour = 0; colour < 3; colour++) {
    most = Math.max(most, Math.abs(rise(profiles[colour] as Float32Array, middle)))
  }
  return most
}

function rise(profile: Float32Array, middle: number): number {
  return meanOfThree(profile, middle + 1) - meanOfThree(profile, middle - 3)
}

function meanOfThree(values: Float32Array, first: number): number {
  return ((values[first] as number) + (values[first + 1] as number) + (values[first + 2] as number)) / 3
}
