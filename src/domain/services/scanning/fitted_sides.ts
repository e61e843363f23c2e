import { distance, isValid, type ScanPoint, type ScanQuad } from './scan_quad'
import type { LightView } from './straight_edges'

/** A point on a side, in pixels, and the way inwards. */
interface Probe extends ScanPoint {
  readonly inX: number
  readonly inY: number
}

const probesOfSide = 31
const farthestShift = 4
const clearStep = 0.06

/** Sides are found to half a pixel of a small picture. Nobody misses that much margin, but a rim of the table is seen. */
const inset = 0.6

/** Moves each side of a sheet to just within where the colours change most clearly; the corners are where the sides meet. */
export function fittedTo(view: LightView, quad: ScanQuad): ScanQuad {
  const { width, height } = view
  const corners = quad.map(({ x, y }) => ({ x: x * width - 0.5, y: y * height - 0.5 }))
  const sides = corners.map((corner, at) => {
    const probes = probesBetween(corner, corners[(at + 1) % 4] as ScanPoint)
    const shiftAt = straight(probes.map((probe) => clearestShift(view, probe)))
    const end = (index: number): ScanPoint => {
      const { x, y, inX, inY } = probes[index] as Probe
      const inwards = shiftAt(index) + inset
      return { x: x + inX * inwards, y: y + inY * inwards }
    }
    return [end(0), end(probesOfSide - 1)] as const
  })
  const share = (value: number, length: number) => Math.min(1, Math.max(0, (value + 0.5) / length))
  const fitted = sides.map((side, at) => {
    const { x, y } = crossing(sides[(at + 3) % 4] as Line, side)
    return { x: share(x, width), y: share(y, height) }
  }) as unknown as ScanQuad
  return isValid(fitted) ? fitted : quad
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

function clearestShift(view: LightView, probe: Probe): number {
  let best = { shift: 0, step: clearStep }
  for (let shift = -farthestShift; shift <= farthestShift; shift++) {
    const step = stepAt(view, probe, shift)
    if (step > best.step) best = { shift, step }
  }
  if (best.step === clearStep) return best.shift
  // An edge between two pixels gives both the same step: it lies at the top of the curve through them.
  const [before, after] = [stepAt(view, probe, best.shift - 1), stepAt(view, probe, best.shift + 1)]
  const bend = 2 * best.step - before - after
  return best.shift + (bend > 0 ? Math.min(0.5, Math.max(-0.5, (after - before) / bend / 2)) : 0)
}

/** Of the colour that changes most, between two pixels on either side. */
function stepAt({ width, height, colours }: LightView, { x, y, inX, inY }: Probe, shift: number): number {
  const placeAt = (inwards: number) => {
    const column = Math.min(width - 1, Math.max(0, Math.round(x + inX * inwards)))
    const row = Math.min(height - 1, Math.max(0, Math.round(y + inY * inwards)))
    return row * width + column
  }
  const [far, outside, inside, deep] = [-2, -1, 1, 2].map((away) => placeAt(shift + away)) as [
    number,
    number,
    number,
    number,
  ]
  const steps = colours.map((values) => {
    const value = (at: number) => values[at] as number
    return Math.abs(value(inside) + value(deep) - value(outside) - value(far)) / 2
  })
  return Math.max(...steps)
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
