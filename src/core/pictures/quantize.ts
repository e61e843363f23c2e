import { finderIn, search, sortByGreen } from './nearest_colour'
import { hasTransparency, type Raster } from './raster'

/** A picture of at most 256 colours: each pixel is a place in the palette, which holds red, green, blue and alpha. */
export interface IndexedPicture {
  readonly width: number
  readonly height: number
  readonly palette: readonly (readonly [red: number, green: number, blue: number, alpha: number])[]
  readonly pixels: Uint8Array<ArrayBuffer>
}

const most = 256

type Report = (done: number) => void

/** The 256 colours that suit a picture best. A picture that has no more keeps them exactly. */
export function quantize(picture: Raster, report?: Report): IndexedPicture {
  return exact(picture) || bySight(picture, report)
}

/** The fainter a pixel is, the less its colour counts: it is compared as it looks on black. */
function bySight(picture: Raster, report?: Report): IndexedPicture {
  if (!hasTransparency(picture)) return nearest(picture, trainedPalette(picture), report)
  const { width, height } = picture
  const seen = { width, height, data: picture.data.slice() }
  for (let at = 0; at < seen.data.length; at += 4) {
    const share = (seen.data[at + 3] as number) / 255
    for (let channel = at; channel < at + 3; channel++) seen.data[channel] = (seen.data[channel] as number) * share
  }
  const found = nearest(seen, trainedPalette(seen), report)
  const whole = (value: number, alpha: number) => (alpha ? clamp(Math.round((255 * value) / alpha)) : 0)
  const palette = found.palette.map(
    ([red, green, blue, alpha]) => [whole(red, alpha), whole(green, alpha), whole(blue, alpha), alpha] as const,
  )
  return { ...found, palette }
}

/** Nothing when there are more colours than a palette can hold. `places` are those that it has already; new ones join them. */
export function exact({ width, height, data }: Raster, places = new Map<number, number>()): IndexedPicture | undefined {
  const pixels = new Uint8Array(width * height)
  const colours = new Uint32Array(data.buffer, data.byteOffset, width * height)
  let last = -1
  let place = 0
  for (let at = 0; at < pixels.length; at++) {
    const colour = colours[at] as number
    if (colour !== last) {
      last = colour
      const known = places.get(colour)
      if (known === undefined) {
        if (places.size === most) return undefined
        places.set(colour, places.size)
      }
      place = known ?? places.size - 1
    }
    pixels[at] = place
  }
  const palette = [...places.keys()].map((colour) => {
    const [red = 0, green = 0, blue = 0, alpha = 0] = new Uint8Array(Uint32Array.of(colour).buffer)
    return [red, green, blue, alpha] as const
  })
  return { width, height, palette, pixels }
}

// A self-organising map: 256 colours in a row are drawn towards samples of the picture, the closest one most and its
// neighbours in the row less, with a pull and a reach that fade away.
const sampleEvery = 10
/** More than these bring no better colours, only waiting. */
const mostSamples = 300_000
/** With less practice than this the colours of icons miss their edges and shadows. */
const fewestSamples = 10_000
const rounds = 100
const startPull = 1
/** Of all colours. */
const startReach = 1 / 8
const reachFade = 1 / 30
const pullFade = 1 / (30 + (sampleEvery - 1) / 3)
/** Colours that win too seldom are favoured, so that all of them find a use. */
const biasPull = 1 / 1024
const biasStrength = 1024

export function trainedPalette({ data }: Raster, size = most): Float32Array {
  const shade = (place: number) => (256 * (place + 0.5)) / size
  const colours = Float32Array.from({ length: 4 * size }, (_, at) => (at % 4 === 3 ? 255 : shade(at >> 2)))
  const wins = new Float32Array(size).fill(1 / size)
  const bias = new Float32Array(size)
  const count = data.length / 4
  const samples = Math.min(mostSamples, Math.max(fewestSamples, Math.floor(count / sampleEvery)))
  const step = strideFor(count)
  const perRound = Math.max(1, Math.floor(samples / rounds))

  let pull = startPull
  let reach = startReach * size
  for (let sample = 0, pixel = 0; sample < samples; sample++, pixel = (pixel + step) % count) {
    const at = 4 * pixel
    const colour = [data[at] ?? 0, data[at + 1] ?? 0, data[at + 2] ?? 0, data[at + 3] ?? 0]
    const winner = compete(colours, colour, wins, bias)
    drawTowards(colours, winner, colour, pull)
    const neighbours = reach <= 1 ? 0 : Math.floor(reach)
    for (let distance = 1; distance < neighbours; distance++) {
      const share = (pull * (neighbours * neighbours - distance * distance)) / (neighbours * neighbours)
      if (winner + distance < size) drawTowards(colours, winner + distance, colour, share)
      if (winner >= distance) drawTowards(colours, winner - distance, colour, share)
    }
    if ((sample + 1) % perRound === 0) {
      pull -= pull * pullFade
      reach -= reach * reachFade
    }
  }
  return settled(colours, data, step)
}

const settlings = 3
const mostSettled = 30_000

/** Each colour moves to the middle of the samples that are closest to it. */
function settled(trained: Float32Array, data: Uint8ClampedArray, step: number): Float32Array {
  let colours = trained
  const count = data.length / 4
  for (let round = 0; round < settlings; round++) {
    const sorted = sortByGreen(colours)
    const sums = new Float64Array((5 * colours.length) / 4)
    for (let sample = 0, pixel = 0; sample < Math.min(count, mostSettled); sample++, pixel = (pixel + step) % count) {
      const at = 4 * pixel
      const [red = 0, green = 0, blue = 0, alpha = 0] = data.subarray(at, at + 4)
      const sum = 5 * search(sorted, red, green, blue, alpha)
      for (const [channel, value] of [red, green, blue, alpha, 1].entries())
        sums[sum + channel] = (sums[sum + channel] as number) + value
    }
    colours = Float32Array.from(sorted.colours, (value, at) => {
      const [place, channel] = [at >> 2, at & 3]
      const found = sums[5 * place + 4] as number
      return found ? (sums[5 * place + channel] as number) / found : value
    })
  }
  return colours
}

/** A prime step visits the picture all over, whatever its width. */
function strideFor(count: number): number {
  return [499, 491, 487, 503].find((prime) => count % prime !== 0) ?? 1
}

function compete(colours: Float32Array, colour: readonly number[], wins: Float32Array, bias: Float32Array): number {
  const [red = 0, green = 0, blue = 0, alpha = 0] = colour
  let closest = 0
  let favoured = 0
  let least = Number.POSITIVE_INFINITY
  let leastBiased = Number.POSITIVE_INFINITY
  for (let place = 0; place < wins.length; place++) {
    const at = 4 * place
    const distance =
      Math.abs((colours[at] as number) - red) +
      Math.abs((colours[at + 1] as number) - green) +
      Math.abs((colours[at + 2] as number) - blue) +
      Math.abs((colours[at + 3] as number) - alpha)
    if (distance < least) {
      least = distance
      closest = place
    }
    const biased = distance - (bias[place] as number)
    if (biased < leastBiased) {
      leastBiased = biased
      favoured = place
    }
    const fade = (wins[place] as number) * biasPull
    wins[place] = (wins[place] as number) - fade
    bias[place] = (bias[place] as number) + fade * biasStrength
  }
  wins[closest] = (wins[closest] as number) + biasPull
  bias[closest] = (bias[closest] as number) - biasPull * biasStrength
  return favoured
}

function drawTowards(colours: Float32Array, place: number, colour: readonly number[], pull: number): void {
  for (let channel = 0; channel < 4; channel++) {
    const at = 4 * place + channel
    colours[at] = (colours[at] as number) + pull * ((colour[channel] as number) - (colours[at] as number))
  }
}

/** All of it would pile up and leave specks where no colour is close, as in pictures with soft transparency. */
const passedOn = 3 / 4

/** Each pixel's nearest colour. What it lacks goes on to its neighbours, which keeps soft gradients soft. */
function nearest({ width, height, data }: Raster, trained: Float32Array, report?: Report): IndexedPicture {
  const sorted = sortByGreen(trained)
  const placeOf = finderIn(sorted)
  const pixels = new Uint8Array(width * height)
  // Two rows of what is still owed, with a pixel of room at both ends.
  let owed = new Float32Array(4 * (width + 2))
  let next = new Float32Array(4 * (width + 2))
  const wanted = new Float32Array(4)
  for (let y = 0; y < height; y++) {
    if (y % 256 === 255) report?.(y / height)
    for (let x = 0; x < width; x++) {
      const from = 4 * (y * width + x)
      const at = 4 * (x + 1)
      for (let channel = 0; channel < 4; channel++) {
        wanted[channel] = clamp((data[from + channel] as number) + (owed[at + channel] as number))
      }
      const place = placeOf(wanted)
      pixels[y * width + x] = place
      for (let channel = 0; channel < 4; channel++) {
        const lacking = (wanted[channel] as number) - (sorted.colours[4 * place + channel] as number)
        const error = (passedOn * lacking) / 16
        if (error === 0) continue
        const to = at + channel
        owed[to + 4] = (owed[to + 4] as number) + 7 * error
        next[to - 4] = (next[to - 4] as number) + 3 * error
        next[to] = (next[to] as number) + 5 * error
        next[to + 4] = (next[to + 4] as number) + error
      }
    }
    ;[owed, next] = [next, owed]
    next.fill(0)
  }
  const palette = Array.from({ length: most }, (_, place) => {
    const [red = 0, green = 0, blue = 0, alpha = 0] = sorted.colours.subarray(4 * place, 4 * place + 4)
    return [red, green, blue, alpha] as const
  })
  return { width, height, palette, pixels }
}

function clamp(value: number): number {
  return Math.min(255, Math.max(0, value))
}
