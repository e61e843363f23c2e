import type { Colour, Raster } from '@/core/pictures/raster'

/** The colour at a place, or the mean of the 5 × 5 pixels around it, as far as they are in the picture. */
export function sampleColour({ data, width, height }: Raster, x: number, y: number, reach: 0 | 2): Colour {
  const sums = [0, 0, 0]
  let count = 0
  for (let row = Math.max(0, y - reach); row <= Math.min(height - 1, y + reach); row++) {
    for (let column = Math.max(0, x - reach); column <= Math.min(width - 1, x + reach); column++) {
      const at = 4 * (row * width + column)
      for (const channel of [0, 1, 2]) sums[channel] = (sums[channel] ?? 0) + (data[at + channel] ?? 0)
      count++
    }
  }
  const [red = 0, green = 0, blue = 0] = sums.map((sum) => Math.round(sum / count))
  return [red, green, blue]
}

/** "rgb(255, 128, 0)" */
export function rgbText([red, green, blue]: Colour): string {
  return `rgb(${red}, ${green}, ${blue})`
}

/** "hsl(30, 100%, 50%)" */
export function hslText([red, green, blue]: Colour): string {
  const [r, g, b] = [red / 255, green / 255, blue / 255]
  const most = Math.max(r, g, b)
  const spread = most - Math.min(r, g, b)
  const lightness = most - spread / 2
  const saturation = spread === 0 ? 0 : spread / (1 - Math.abs(2 * lightness - 1))
  const sixth =
    spread === 0
      ? 0
      : most === r
        ? ((g - b) / spread + 6) % 6
        : most === g
          ? (b - r) / spread + 2
          : (r - g) / spread + 4
  return `hsl(${Math.round(60 * sixth) % 360}, ${Math.round(100 * saturation)}%, ${Math.round(100 * lightness)}%)`
}
