import { newRaster, type Raster } from './raster'

/** For each place of the result the source places that make it, and how much each counts. */
interface Weights {
  readonly starts: Int32Array
  readonly values: readonly Float32Array[]
}

/**
 * A picture at another size. Far smaller ones are first averaged to twice the wanted size, which keeps fine patterns from
 * turning into coarse ones and is much quicker than a wide kernel.
 */
export function resample(picture: Raster, width: number, height: number): Raster {
  if (picture.width === width && picture.height === height) return picture
  const halfway = [Math.min(picture.width, 2 * width), Math.min(picture.height, 2 * height)] as const
  const isFar = halfway[0] < picture.width || halfway[1] < picture.height
  return stretch(isFar ? stretch(picture, ...halfway, coverage) : picture, width, height, lanczos)
}

/** A smaller picture whose pixels are the means of those they cover: quick, for what is measured and not looked at. */
export function averaged(picture: Raster, width: number, height: number): Raster {
  return stretch(picture, width, height, coverage)
}

function stretch(picture: Raster, width: number, height: number, weigh: (from: number, to: number) => Weights): Raster {
  const across = weigh(picture.width, width)
  const down = weigh(picture.height, height)
  const result = newRaster(width, height)
  const sums = new Float32Array(4 * width)
  // The rows in use, already at the new width.
  const rows = new Map<number, Float32Array>()
  const spare: Float32Array[] = []

  for (let y = 0; y < height; y++) {
    const start = down.starts[y] ?? 0
    const values = down.values[y] ?? new Float32Array()
    for (const [row, pixels] of rows) {
      if (row >= start) continue
      rows.delete(row)
      spare.push(pixels)
    }
    const covered = Array.from(values, (_, tap) => {
      const row = start + tap
      const known = rows.get(row)
      if (known) return known
      const pixels = stretchRow(picture, row, across, spare.pop() ?? new Float32Array(4 * width))
      rows.set(row, pixels)
      return pixels
    })
    sums.fill(0)
    for (let tap = 0; tap < covered.length; tap += 4) addFour(sums, covered.slice(tap), values.subarray(tap))
    writeRow(sums, result.data, 4 * y * width)
  }
  return result
}

/** Adds the first four rows. One after the other they would take half as long again. */
function addFour(sums: Float32Array, rows: readonly Float32Array[], weights: Float32Array): void {
  // What stands in for a missing row has no weight.
  const [first = sums, second = sums, third = sums, fourth = sums] = rows
  const [one = 0, two = 0, three = 0, four = 0] = weights
  for (let at = 0; at < sums.length; at++) {
    let sum = Math.fround((sums[at] as number) + one * (first[at] as number))
    sum = Math.fround(sum + two * (second[at] as number))
    sum = Math.fround(sum + three * (third[at] as number))
    sums[at] = sum + four * (fourth[at] as number)
  }
}

/** Colours are multiplied by their alpha, so that transparent pixels lend them nothing. */
function stretchRow(
  { data, width }: Raster,
  row: number,
  { starts, values }: Weights,
  into: Float32Array,
): Float32Array {
  const begin = 4 * row * width
  for (let x = 0; x < starts.length; x++) {
    let red = 0
    let green = 0
    let blue = 0
    let alpha = 0
    let at = begin + 4 * (starts[x] as number)
    const weights = values[x] as Float32Array
    for (let tap = 0; tap < weights.length; tap++, at += 4) {
      const weight = (weights[tap] as number) * (data[at + 3] as number)
      red += weight * (data[at] as number)
      green += weight * (data[at + 1] as number)
      blue += weight * (data[at + 2] as number)
      alpha += weight
    }
    into[4 * x] = red
    into[4 * x + 1] = green
    into[4 * x + 2] = blue
    into[4 * x + 3] = alpha
  }
  return into
}

function writeRow(sums: Float32Array, data: Uint8ClampedArray, begin: number): void {
  for (let at = 0; at < sums.length; at += 4) {
    const alpha = sums[at + 3] as number
    // Below half a step of alpha the colour can't be seen, and dividing would bring up noise.
    if (alpha < 0.5) continue
    data[begin + at] = (sums[at] as number) / alpha
    data[begin + at + 1] = (sums[at + 1] as number) / alpha
    data[begin + at + 2] = (sums[at + 2] as number) / alpha
    data[begin + at + 3] = alpha
  }
}

/** Whole areas: a source pixel counts by the share of it that a result's pixel covers. */
function coverage(from: number, to: number): Weights {
  const scale = from / to
  return weightsFor(from, to, (place) => {
    const begin = place * scale
    const end = begin + scale
    return [begin, end, (at) => Math.min(at + 1, end) - Math.max(at, begin)]
  })
}

const lobes = 3

function lanczos(from: number, to: number): Weights {
  const scale = from / to
  const stretched = Math.max(scale, 1)
  const kernel = (x: number) => {
    if (x === 0) return 1
    const turn = Math.PI * x
    return Math.abs(x) < lobes ? (lobes * Math.sin(turn) * Math.sin(turn / lobes)) / (turn * turn) : 0
  }
  return weightsFor(from, to, (place) => {
    const centre = (place + 0.5) * scale
    return [centre - lobes * stretched, centre + lobes * stretched, (at) => kernel((at + 0.5 - centre) / stretched)]
  })
}

type Reach = readonly [begin: number, end: number, weight: (at: number) => number]

function weightsFor(from: number, to: number, reachOf: (place: number) => Reach): Weights {
  const starts = new Int32Array(to)
  const values = Array.from({ length: to }, (_, place) => {
    const [begin, end, weight] = reachOf(place)
    const first = Math.max(0, Math.floor(begin + 1e-9))
    const last = Math.min(from, Math.ceil(end - 1e-9))
    starts[place] = first
    const weights = Float32Array.from({ length: last - first }, (_, tap) => weight(first + tap))
    const sum = weights.reduce((total, value) => total + value, 0)
    return weights.map((value) => value / sum)
  })
  return { starts, values }
}
