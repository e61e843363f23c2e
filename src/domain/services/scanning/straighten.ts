import type { ImageSize } from '@/core/pictures/image_size'
import { type Box, newRaster, type Raster } from '@/core/pictures/raster'
import { distance, type ScanQuad } from './scan_quad'

/** The corners in pixels, at most on the photo's last column and row. */
export function inPixels(quad: ScanQuad, { width, height }: ImageSize): ScanQuad {
  return quad.map(({ x, y }) => ({ x: x * (width - 1), y: y * (height - 1) })) as unknown as ScanQuad
}

/** How large the sheet between the corners is: its longer edges count. */
export function measure([topLeft, topRight, bottomRight, bottomLeft]: ScanQuad): ImageSize {
  return {
    width: Math.max(distance(topLeft, topRight), distance(bottomLeft, bottomRight)),
    height: Math.max(distance(topLeft, bottomLeft), distance(topRight, bottomRight)),
  }
}

/** A sheet's size in the finished page: never larger than in the photo, except for the least side. */
export function pageSize(
  { width, height }: ImageSize,
  { longest, least }: { longest: number; least: number },
): ImageSize {
  const scale = Math.min(1, longest / Math.max(width, height, 1))
  return { width: Math.max(least, Math.round(width * scale)), height: Math.max(least, Math.round(height * scale)) }
}

/** An upright photo of which only the part with the sheet is read: all its pixels would take long and much memory. */
export interface ReadablePhoto extends ImageSize {
  readonly read: (part: Box) => Raster
}

/** Pulls what lies between four corners (in pixels) into a rectangle. Each place is a blend of the corners. */
export function straighten(photo: ReadablePhoto, corners: ScanQuad, { width, height }: ImageSize): Raster {
  const part = boxAround(corners, photo)
  const source = photo.read(part)
  const [topLeft, topRight, bottomRight, bottomLeft] = corners.map(({ x, y }) => ({
    x: x - part.left,
    y: y - part.top,
  })) as unknown as ScanQuad
  const result = newRaster(width, height)
  const { data: to } = result
  const { data: from, width: columns, height: rows } = source
  for (let row = 0, at = 0; row < height; row++) {
    const down = row / (height - 1)
    const left = { x: between(topLeft.x, bottomLeft.x, down), y: between(topLeft.y, bottomLeft.y, down) }
    const right = { x: between(topRight.x, bottomRight.x, down), y: between(topRight.y, bottomRight.y, down) }
    const stepX = (right.x - left.x) / (width - 1)
    const stepY = (right.y - left.y) / (width - 1)
    for (let column = 0; column < width; column++, at += 4) {
      const x = left.x + column * stepX
      const y = left.y + column * stepY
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

function between(from: number, to: number, share: number): number {
  return from + (to - from) * share
}
