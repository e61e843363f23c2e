import type { ImageSize } from '@/core/pictures/image_size'
import { type Box, newRaster, type Raster } from '@/core/pictures/raster'
import { type Growth, projectionOf } from './projection'
import { distance, type ScanQuad } from './scan_quad'
import { shapeOfSheet } from './sheet_shape'

/** The corners in pixels, at most on the photo's last column and row. */
export function inPixels(quad: ScanQuad, { width, height }: ImageSize): ScanQuad {
  return quad.map(({ x, y }) => ({ x: x * (width - 1), y: y * (height - 1) })) as unknown as ScanQuad
}

/** Nobody photographs a sheet from farther aside: then the corners lie elsewhere than the sheet's. */
const mostForeshortened = 2.5

/** How large the sheet between the corners is: nothing that the photo shows of it gets lost. */
export function measure(corners: ScanQuad, photo: PhotoFacts): ImageSize {
  const [topLeft, topRight, bottomRight, bottomLeft] = corners
  const across = Math.max(distance(topLeft, topRight), distance(bottomLeft, bottomRight))
  const down = Math.max(distance(topLeft, bottomLeft), distance(topRight, bottomRight))
  const [seen, found] = [down / across, shapeOfSheet(corners, photo, photo.focalLength)]
  const shape = Math.max(found / seen, seen / found) < mostForeshortened ? found : seen
  const width = Math.max(across, down / shape)
  return { width, height: width * shape }
}

/** A sheet's size in the finished page: never larger than in the photo, except for the least side. */
export function pageSize(
  { width, height }: ImageSize,
  { longest, least }: { longest: number; least: number },
): ImageSize {
  const scale = Math.min(1, longest / Math.max(width, height, 1))
  return { width: Math.max(least, Math.round(width * scale)), height: Math.max(least, Math.round(height * scale)) }
}

interface PhotoFacts extends ImageSize {
  /** In long sides of the photo, where the camera has noted it. */
  readonly focalLength?: number | undefined
}

/** An upright photo of which only the part with the sheet is read: all its pixels would take long and much memory. */
export interface ReadablePhoto extends PhotoFacts {
  readonly read: (part: Box) => Raster
}

/** Pulls what lies between four corners (in pixels) into a rectangle, as if it had been seen from straight above. */
export function straighten(photo: ReadablePhoto, corners: ScanQuad, { width, height }: ImageSize): Raster {
  const part = boxAround(corners, photo)
  const source = photo.read(part)
  const within = corners.map(({ x, y }) => ({ x: x - part.left, y: y - part.top }))
  const seen = projectionOf(within as unknown as ScanQuad)
  const result = newRaster(width, height)
  const { data: to } = result
  const { data: from, width: columns, height: rows } = source
  for (let row = 0, at = 0; row < height; row++) {
    const down = row / (height - 1)
    const alongRow = ([start, across, low]: Growth) => ({ start: start + low * down, step: across / (width - 1) })
    const [right, lower, farther] = [alongRow(seen.x), alongRow(seen.y), alongRow(seen.depth)]
    for (let column = 0; column < width; column++, at += 4) {
      const depth = farther.start + column * farther.step
      const x = (right.start + column * right.step) / depth
      const y = (lower.start + column * lower.step) / depth
      const x0 = x | 0
      const y0 = y | 0
      const here = 4 * (y0 * columns + x0)
      const beside = x0 + 1 < columns ? here + 4 : here
      const below = y0 + 1 < rows ? here + 4 * columns : here
      const across = x0 + 1 < columns && y0 + 1 < rows ? below + 4 : here
      const dx = x - x0
      const dy = y - y0
      const both = dx * dy
      for (let channel = 0; channel < 3; channel++) {
        to[at + channel] =
          ((1 - dx - dy + both) * (from[here + channel] as number) +
            (dx - both) * (from[beside + channel] as number) +
            (dy - both) * (from[below + channel] as number) +
            both * (from[across + channel] as number)) |
          0
      }
      to[at + 3] = 255
    }
  }
  return result
}

/** With the column and row behind the corners, which they are blended with. */
function boxAround(corners: ScanQuad, { width, height }: ImageSize): Box {
  const columns = corners.map(({ x }) => Math.floor(x))
  const rows = corners.map(({ y }) => Math.floor(y))
  const left = Math.min(...columns)
  const top = Math.min(...rows)
  return {
    left,
    top,
    width: Math.min(width, Math.max(...columns) + 2) - left,
    height: Math.min(height, Math.max(...rows) + 2) - top,
  }
}
