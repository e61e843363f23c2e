import type { Grid } from './mask'
import { areaOf, distance, edgesOf, isValid, type ScanPoint, type ScanQuad } from './scan_quad'

/**
 * The same photo seen in several ways, each as a grid of brightnesses. A sheet's sides are where it gets brighter inwards
 * in one of them.
 */
export type Views = readonly [Grid, ...Grid[]]

/** A point on a side, in pixels, and the way inwards. */
interface Probe extends ScanPoint {
  readonly inX: number
  readonly inY: number
}

const probesOfSide = 31

export function isSheet(quad: ScanQuad): boolean {
  return isValid(quad) && areaOf(quad) >= 0.12 && edgesOf(quad).every((edge) => distance(...edge) >= 0.06)
}

/** How much of its worst side is a side indeed, from 0 to 1. */
export function supportOf(quad: ScanQuad, views: Views): number {
  const shares = cornersOf(quad, views[0]).map((corner, at, corners) => {
    const probes = probesBetween(corner, corners[(at + 1) % 4] as ScanPoint)
    return probes.filter((probe) => isSide(probe, views)).length / probes.length
  })
  return Math.min(...shares)
}

function cornersOf(quad: ScanQuad, { width, height }: Grid): ScanPoint[] {
  return quad.map(({ x, y }) => ({ x: x * (width - 1), y: y * (height - 1) }))
}

function quadOf(corners: readonly ScanPoint[], { width, height }: Grid): ScanQuad | undefined {
  const share = (value: number) => Math.min(1, Math.max(0, value))
  const quad = corners.map(({ x, y }) => ({ x: share(x / (width - 1)), y: share(y / (height - 1)) }))
  return isSheet(quad as unknown as ScanQuad) ? (quad as unknown as ScanQuad) : undefined
}

/** Clockwise from corner to corner, the sheet lies on the right. */
function probesBetween(from: ScanPoint, to: ScanPoint): Probe[] {
  const length = distance(from, to)
  const [inX, inY] = [(from.y - to.y) / length, (to.x - from.x) / length]
  return Array.from({ length: probesOfSide }, (_, index) => {
    const share = (index + 1) / (probesOfSide + 1)
    return { x: from.x + (to.x - from.x) * share, y: from.y + (to.y - from.y) * share, inX, inY }
  })
}

const clearStep = 10

/** In a dark place, a smaller step is enough. */
function isSide(probe: Probe, views: Views): boolean {
  return views.some((view) => {
    const enough = Math.max(clearStep / 2, Math.min(clearStep, 0.08 * brightness(view, probe, 3)))
    return stepAt(view, probe, 0, 4) > enough
  })
}

/** How much brighter it is within `reach` inwards of a place than outwards. */
function stepAt(view: Grid, probe: Probe, place: number, reach: number): number {
  let step = 0
  for (let away = 1; away <= reach; away++) {
    step += brightness(view, probe, place + away) - brightness(view, probe, place - away)
  }
  return step / reach
}

function brightness({ width, height, data }: Grid, { x, y, inX, inY }: Probe, inwards: number): number {
  const column = Math.min(width - 1, Math.max(0, Math.round(x + inX * inwards)))
  const row = Math.min(height - 1, Math.max(0, Math.round(y + inY * inwards)))
  return data[row * width + column] as number
}

const farthestShift = 8

/** Moves each side to where it gets brighter most clearly; the corners are where the sides meet. */
export function fitted(quad: ScanQuad, view: Grid): ScanQuad | undefined {
  const sides = cornersOf(quad, view).map((corner, at, corners) => {
    const probes = probesBetween(corner, corners[(at + 1) % 4] as ScanPoint)
    const shiftAt = straight(probes.map((probe) => clearestShift(view, probe)))
    const end = (index: number): ScanPoint => {
      const { x, y, inX, inY } = probes[index] as Probe
      return { x: x + inX * shiftAt(index), y: y + inY * shiftAt(index) }
    }
    return [end(0), end(probesOfSide - 1)] as const
  })
  return quadOf(
    sides.map((side, at) => crossing(sides[(at + 3) % 4] as Line, side)),
    view,
  )
}

function clearestShift(view: Grid, probe: Probe): number {
  let best = { shift: 0, step: clearStep }
  for (let shift = -farthestShift; shift <= farthestShift; shift++) {
    const step = stepAt(view, probe, shift, 2)
    if (step > best.step) best = { shift, step }
  }
  return best.shift
}

/** The line near most of these values, of those through two of them: writing and stains lead some astray. */
function straight(values: readonly number[]): (index: number) => number {
  let best = { slope: 0, start: 0, near: -1 }
  for (let one = 0; one < values.length; one += 2) {
    for (let other = one + 8; other < values.length; other += 2) {
      const slope = ((values[other] as number) - (values[one] as number)) / (other - one)
      const start = (values[one] as number) - slope * one
      const near = values.filter((value, index) => Math.abs(value - start - slope * index) < 0.8).length
      if (near > best.near) best = { slope, start, near }
    }
  }
  return (index) => best.start + best.slope * index
}

type Line = readonly [ScanPoint, ScanPoint]

function crossing([a, b]: Line, [c, d]: Line): ScanPoint {
  const [across, down] = [b.x - a.x, b.y - a.y]
  const [otherAcross, otherDown] = [d.x - c.x, d.y - c.y]
  const share = ((c.x - a.x) * otherDown - (c.y - a.y) * otherAcross) / (across * otherDown - down * otherAcross)
  return { x: a.x + across * share, y: a.y + down * share }
}

/**
 * Where a shadow lies across a sheet, its lit part looks like a sheet of its own. But two of its sides go on beyond the
 * shadow's edge: the corners follow them.
 */
export function grown(quad: ScanQuad, views: Views): ScanQuad | undefined {
  const corners = cornersOf(quad, views[0])
  let isLarger = false
  for (let side = 0; side < 4; side++) {
    const [from, to, after, before] = [0, 1, 2, 3].map((step) => corners[(side + step) % 4]) as [
      ...[ScanPoint, ScanPoint, ScanPoint, ScanPoint],
    ]
    const start = endOfSide(before, from, 1, views)
    const end = endOfSide(after, to, -1, views)
    if (Math.min(distance(start, from), distance(end, to)) < 0.04 * views[0].height) continue
    corners[side] = start
    corners[(side + 1) % 4] = end
    isLarger = true
  }
  return isLarger ? quadOf(corners, views[0]) : undefined
}

/** Follows a side beyond its corner; the sheet lies on its right when `turn` is 1. */
function endOfSide(from: ScanPoint, corner: ScanPoint, turn: 1 | -1, views: Views): ScanPoint {
  const [{ width, height }] = views
  const length = distance(from, corner)
  const [alongX, alongY] = [(corner.x - from.x) / length, (corner.y - from.y) / length]
  let end = corner
  for (let away = 2, missed = 0; missed < 4; away += 2) {
    const [x, y] = [corner.x + alongX * away, corner.y + alongY * away]
    if (x < 0 || y < 0 || x > width - 1 || y > height - 1) break
    const isFound = isSide({ x, y, inX: -alongY * turn, inY: alongX * turn }, views)
    missed = isFound ? 0 : missed + 1
    if (isFound) end = { x, y }
  }
  return end
}
