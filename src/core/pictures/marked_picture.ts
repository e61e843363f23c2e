import { hasTransparency, type Raster } from './raster'

/** A picture of which a part is to be filled in. */
export interface MarkedPicture {
  readonly width: number
  readonly height: number
  /** Red, green and blue of each pixel. Where a part is transparent, they are multiplied by alpha, which follows them. */
  readonly colours: Uint8ClampedArray
  /** 1 where something is to be filled in. */
  readonly marked: Uint8Array
}

/** How many numbers a pixel has: three, or four with alpha. */
export function channelsOf({ colours, marked }: Pick<MarkedPicture, 'colours' | 'marked'>): number {
  return colours.length / marked.length
}

export function markedPicture(picture: Raster, marked: Uint8Array): MarkedPicture {
  const { width, height, data } = picture
  const channels = hasTransparency(picture) ? 4 : 3
  const colours = new Uint8ClampedArray(channels * width * height)
  for (let from = 0, to = 0; to < colours.length; from += 4, to += channels) {
    const alpha = data[from + 3] as number
    for (let channel = 0; channel < 3; channel++) {
      colours[to + channel] = ((data[from + channel] as number) * alpha) / 255
    }
    if (channels === 4) colours[to + 3] = alpha
  }
  return { width, height, colours, marked: Uint8Array.from(marked, (mark) => (mark ? 1 : 0)) }
}

export function withColours(picture: Raster, filled: MarkedPicture): Raster {
  const { colours, marked } = filled
  const channels = channelsOf(filled)
  const data = picture.data.slice()
  for (let at = 0; at < marked.length; at++) {
    if (!marked[at]) continue
    const [red = 0, green = 0, blue = 0, alpha = 255] = colours.subarray(channels * at, channels * (at + 1))
    const whole = 255 / Math.max(1, alpha)
    data.set([red * whole, green * whole, blue * whole, alpha], 4 * at)
  }
  return { ...picture, data }
}

/** Half as large. A pixel is marked if any of its four was; its colour is the mean of the others. */
export function halved(picture: MarkedPicture): MarkedPicture {
  const { width, height, colours, marked } = picture
  const channels = channelsOf(picture)
  const small = { width: Math.ceil(width / 2), height: Math.ceil(height / 2) }
  const result = {
    ...small,
    colours: new Uint8ClampedArray(channels * small.width * small.height),
    marked: new Uint8Array(small.width * small.height),
  }
  for (let y = 0, to = 0; y < small.height; y++) {
    for (let x = 0; x < small.width; x++, to++) {
      const sums = new Array<number>(channels).fill(0)
      let known = 0
      for (const [right, down] of [
        [0, 0],
        [1, 0],
        [0, 1],
        [1, 1],
      ] as const) {
        if (2 * x + right >= width || 2 * y + down >= height) continue
        const from = (2 * y + down) * width + 2 * x + right
        if (marked[from]) {
          result.marked[to] = 1
          continue
        }
        known++
        for (let channel = 0; channel < channels; channel++) {
          sums[channel] = (sums[channel] as number) + (colours[channels * from + channel] as number)
        }
      }
      if (known > 0) for (const [channel, sum] of sums.entries()) result.colours[channels * to + channel] = sum / known
    }
  }
  return result
}

/** The means of known neighbours, ring by ring. */
export function fillInwards(picture: MarkedPicture): void {
  const { width, height, colours, marked } = picture
  const channels = channelsOf(picture)
  const open = marked.slice()
  let waiting = [...open.keys()].filter((at) => open[at])
  while (waiting.length > 0) {
    const filled: number[] = []
    for (const at of waiting) {
      const x = at % width
      const y = Math.floor(at / width)
      const known = [
        x > 0 ? at - 1 : -1,
        x < width - 1 ? at + 1 : -1,
        y > 0 ? at - width : -1,
        y < height - 1 ? at + width : -1,
      ].filter((other) => other >= 0 && !open[other])
      if (known.length === 0) continue
      for (let channel = 0; channel < channels; channel++) {
        const sum = known.reduce((total, other) => total + (colours[channels * other + channel] as number), 0)
        colours[channels * at + channel] = sum / known.length
      }
      filled.push(at)
    }
    // All of it is marked: there is nothing to go by.
    if (filled.length === 0) return
    for (const at of filled) open[at] = 0
    waiting = waiting.filter((at) => open[at])
  }
}

/** How many pixels a marked one lies behind the edge of the marks, counted along rows and columns. */
export function distanceFromEdge({ width, height, marked }: Omit<MarkedPicture, 'colours'>): Uint16Array {
  const distances = Uint16Array.from(marked, (mark) => (mark ? 65_535 : 0))
  const relax = (at: number, other: number) => {
    distances[at] = Math.min(distances[at] as number, (distances[other] as number) + 1)
  }
  for (let y = 0, at = 0; y < height; y++) {
    for (let x = 0; x < width; x++, at++) {
      if (x > 0) relax(at, at - 1)
      if (y > 0) relax(at, at - width)
    }
  }
  for (let y = height - 1, at = marked.length - 1; y >= 0; y--) {
    for (let x = width - 1; x >= 0; x--, at--) {
      if (x < width - 1) relax(at, at + 1)
      if (y < height - 1) relax(at, at + width)
    }
  }
  return distances
}
