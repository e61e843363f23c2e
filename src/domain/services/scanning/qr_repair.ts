import { FormatError } from '@/core/errors'
import { luma, newRaster, type Raster } from '@/core/pictures/raster'

export interface QrRepairOptions {
  /** What is darker becomes black, all else white. */
  readonly threshold: number
  /** The width of the white border put around the picture, in pixels. */
  readonly quietZone: number
}

/** Takes an opaque picture. */
export function repair(picture: Raster, { threshold, quietZone }: QrRepairOptions): Raster {
  if (threshold < 40 || threshold > 220) throw new FormatError('二值化阈值需在 40 到 220 之间')
  if (quietZone < 0 || quietZone > 256) throw new FormatError('静区宽度需在 0 到 256 px 之间')
  const { width, height, data } = picture
  const repaired = newRaster(width + 2 * quietZone, height + 2 * quietZone)
  const pixels = new Uint32Array(repaired.data.buffer).fill(0xffffffff)
  for (let row = 0, at = 0; row < height; row++) {
    const start = (row + quietZone) * repaired.width + quietZone
    for (let column = 0; column < width; column++, at += 4) {
      const grey = Math.round(luma(data[at] as number, data[at + 1] as number, data[at + 2] as number))
      if (grey < threshold) pixels[start + column] = 0xff000000
    }
  }
  return repaired
}
