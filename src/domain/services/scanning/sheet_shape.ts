import type { ImageSize } from '@/core/pictures/image_size'
import { projectionOf, type Quad } from './projection'

/** What a sheet would be if the camera had a certain focal length. */
interface Reading {
  readonly focalLength: number
  /** How far its sides are from a right angle, 0 to 1. */
  readonly skew: number
  /** Its height by its width. */
  readonly shape: number
}

/** Those of phones, in long sides of the photo. */
const focalLengths = Array.from({ length: 40 }, (_, step) => 0.55 * 3 ** (step / 39))
const mostCommon = 0.75

/** Right angles look that skew when the corners are a little off. */
const skewOfErrors = 0.02

/**
 * A4 and Letter: the long side by the short one, and how far off it may seem. A whole photo must not be taken for Letter.
 */
const papers = [
  { sides: Math.SQRT2, within: 0.04 },
  { sides: 11 / 8.5, within: 0.02 },
]

/**
 * The height of a photographed sheet by its width. Its sides meet at right angles, which tells the focal length and by
 * that how far it is tilted. A sheet that leans straight back or aside has them at any focal length: it is taken for A4
 * where it can be that, unless the camera has noted its focal length.
 */
export function shapeOfSheet(corners: Quad, photo: ImageSize, noted?: number): number {
  const readingAt = readerOf(corners, photo)
  const all = focalLengths.map(readingAt)
  const least = Math.min(...all.map(({ skew }) => skew))
  const asNoted = noted ? readingAt(noted) : undefined
  // What was noted no longer holds for a photo that was cut since then.
  const readings = asNoted && asNoted.skew < least + 2 * skewOfErrors ? [asNoted] : all

  const doubt = ({ skew, focalLength }: Reading) =>
    (skew / skewOfErrors) ** 2 + (Math.log(focalLength / mostCommon) / 0.4) ** 2
  const best = readings.reduce((best, reading) => (doubt(reading) < doubt(best) ? reading : best))
  const possible = readings.filter(({ skew }) => skew <= least + 2 * skewOfErrors).map(({ shape }) => shape)
  for (const { sides, within } of papers) {
    const shapes = best.shape > 1 ? [sides, 1 / sides] : [1 / sides, sides]
    const fits = (shape: number) =>
      shape > Math.min(...possible) * (1 - within) && shape < Math.max(...possible) * (1 + within)
    const shape = shapes.find(fits)
    if (shape) return shape
  }
  return best.shape
}

/** The camera looks at the middle of the photo. */
function readerOf(corners: Quad, { width, height }: ImageSize): (focalLength: number) => Reading {
  const long = Math.max(width, height)
  const fromMiddle = corners.map(({ x, y }) => ({ x: (x - width / 2) / long, y: (y - height / 2) / long }))
  const { x, y, depth } = projectionOf(fromMiddle as unknown as Quad)
  return (focalLength) => {
    const across = [x[1] / focalLength, y[1] / focalLength, depth[1]] as const
    const down = [x[2] / focalLength, y[2] / focalLength, depth[2]] as const
    const [width, height] = [Math.hypot(...across), Math.hypot(...down)]
    const angle = across[0] * down[0] + across[1] * down[1] + across[2] * down[2]
    return { focalLength, skew: Math.abs(angle) / (width * height), shape: height / width }
  }
}
