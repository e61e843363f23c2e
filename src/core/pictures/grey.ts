/*
 * Turns a picture into one brightness byte per pixel, counts how often each value occurs, and
 * finds in such counts the threshold between dark and bright.
 */
import { luma, type Raster } from './raster'

/** How bright each pixel is. */
export function greysOf({ data }: Raster): Uint8Array {
  const greys = new Uint8Array(data.length / 4)
  for (let pixel = 0, at = 0; pixel < greys.length; pixel++, at += 4) {
    // The byte array cuts off fractions, so the added half rounds: 99.6 becomes 100.
    greys[pixel] = luma(data[at] as number, data[at + 1] as number, data[at + 2] as number) + 0.5
  }
  return greys
}

/** The value that parts a picture's dark from its bright pixels best: where the two groups differ most. */
export function otsu(histogram: Uint32Array): number {
  const pixels = histogram.reduce((sum, count) => sum + count, 0)
  const total = histogram.reduce((sum, count, value) => sum + value * count, 0)
  // Stays 128 if the histogram is empty or holds a single value, as nothing can be split then.
  let threshold = 128
  let best = 0
  let below = 0
  let sum = 0
  for (const [value, count] of histogram.entries()) {
    below += count
    if (below === 0) continue
    if (below === pixels) break
    sum += value * count
    const between = below * (pixels - below) * (sum / below - (total - sum) / (pixels - below)) ** 2
    // Ties keep the lowest value: two pixels at 10 and two at 200 give 10, which itself belongs to
    // the dark group.
    if (between <= best) continue
    best = between
    threshold = value
  }
  return threshold
}

export function histogramOf(values: Uint8Array | Uint8ClampedArray): Uint32Array {
  const histogram = new Uint32Array(256)
  for (let at = 0; at < values.length; at++) {
    const value = values[at] as number
    histogram[value] = (histogram[value] as number) + 1
  }
  return histogram
}
