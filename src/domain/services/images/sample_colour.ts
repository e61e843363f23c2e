import type { RgbColor } from '@/core/color_tools'
import type { Raster } from '@/core/pictures/raster'

/** The colour at a place, or the mean of the 5 × 5 pixels around it that are in the picture and not transparent. */
export function sampleColour({ data, width, height }: Raster, x: number, y: number, reach: 0 | 2): RgbColor {
  const sums = [0, 0, 0]
  let total = 0
  for (let row = Math.max(0, y - reach); row <= Math.min(height - 1, y + reach); row++) {
    for (let column = Math.max(0, x - reach); column <= Math.min(width - 1, x + reach); column++) {
      const at = 4 * (row * width + column)
      const alpha = data[at + 3] ?? 0
      for (const channel of [0, 1, 2]) sums[channel] = (sums[channel] ?? 0) + alpha * (data[at + channel] ?? 0)
      total += alpha
    }
  }
  const [red = 0, green = 0, blue = 0] = sums.map((sum) => Math.round(sum / (total || 1)))
  return [red, green, blue]
}
