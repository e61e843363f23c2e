import { greysOf, histogramOf, otsu } from '@/core/pictures/grey'
import type { Raster } from '@/core/pictures/raster'
import { flattenIllumination } from './flatten_illumination'

export type ScanFilter = 'enhancedColor' | 'grayscale' | 'blackWhite' | 'original'

/** Each works in place on an opaque picture. */
const steps: Readonly<Record<ScanFilter, readonly ((page: Raster) => void)[]>> = {
  enhancedColor: [flattenIllumination, raiseContrast],
  grayscale: [flattenIllumination, stretchToGray],
  blackWhite: [flattenIllumination, stretchToGray, binarize],
  original: [],
}

export function isGrey(filter: ScanFilter): boolean {
  return steps[filter].includes(stretchToGray)
}

export function applyFilter(page: Raster, filter: ScanFilter): void {
  for (const step of steps[filter]) step(page)
}

/** Paper becomes white and ink black; colours in between keep their order. */
const contrast = Uint8ClampedArray.from({ length: 256 }, (_, value) => {
  const share = Math.min(1, Math.max(0, ((value - 6) * 255) / 243 / 255))
  return Math.round(share ** 1.05 * 255)
})

function raiseContrast({ data }: Raster): void {
  for (let at = 0; at < data.length; at += 4) {
    data[at] = contrast[data[at] as number] as number
    data[at + 1] = contrast[data[at + 1] as number] as number
    data[at + 2] = contrast[data[at + 2] as number] as number
  }
}

/** A page with less between its darkest and brightest parts is empty: stretched, its noise would cover it. */
const leastRange = 32

export function stretchToGray(page: Raster): void {
  const greys = greysOf(page)
  const histogram = histogramOf(greys)
  const low = reaching(histogram, Math.max(1, Math.round(greys.length * 0.005)))
  const high = reaching(histogram, Math.max(1, Math.round(greys.length * 0.995)))
  const isEmpty = high - low < leastRange
  const stretched = Uint8ClampedArray.from({ length: 256 }, (_, grey) =>
    isEmpty ? grey : Math.round(((grey - low) * 255) / (high - low)),
  )
  paint(page, greys, stretched)
}

/** Ink is never brighter than this, however empty the page. */
const brightestInk = 160

/** Takes a grey page. */
export function binarize(page: Raster): void {
  const greys = greysOf(page)
  const threshold = Math.min(otsu(histogramOf(greys)), brightestInk)
  paint(
    page,
    greys,
    Uint8ClampedArray.from({ length: 256 }, (_, grey) => (grey <= threshold ? 0 : 255)),
  )
}

function paint({ data }: Raster, greys: Uint8Array, table: Uint8ClampedArray): void {
  for (let pixel = 0, at = 0; pixel < greys.length; pixel++, at += 4) {
    const grey = table[greys[pixel] as number] as number
    data[at] = grey
    data[at + 1] = grey
    data[at + 2] = grey
  }
}

/** The smallest value up to which there are that many pixels. */
function reaching(histogram: Uint32Array, pixels: number): number {
  let count = 0
  for (const [value, more] of histogram.entries()) {
    count += more
    if (count >= pixels) return value
  }
  return 255
}
