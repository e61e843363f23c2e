import { fourier } from '@/core/fourier'
import { luma, type Raster } from '@/core/pictures/raster'

/** One value a pixel. */
interface Plane {
  readonly width: number
  readonly height: number
  readonly data: Float32Array
}

interface Search {
  /** Side of the overlapping squares whose spectra are searched. */
  readonly tile: number
  /** Lower frequencies are the picture itself. */
  readonly nearest: number
  /** How many times a peak stands above all waves of its length, and above its surroundings. */
  readonly aboveRing: number
  readonly aboveNeighbours: number
}

export const moireStrengths = { weak: 12, medium: 8, strong: 5 } as const

/**
 * Takes the waves out of a photo of a screen. In the spectrum of a small part of the picture they are lone peaks, which
 * are brought down to what surrounds them; everything else stays as it is.
 */
export function removeMoire(picture: Raster, strength: keyof typeof moireStrengths): Raster {
  const { width, height, data } = picture
  const aboveNeighbours = moireStrengths[strength]
  const [bright, blueness, redness] = planesOf(picture)
  const waves = wavesIn([bright], { tile: 256, nearest: 12, aboveRing: 6, aboveNeighbours })
  // Colours are coarser, and two of them fit into one transform.
  const colourWaves = wavesIn([blueness, redness], {
    tile: 128,
    nearest: 6,
    aboveRing: 3.6,
    aboveNeighbours: 0.6 * aboveNeighbours,
  })
  const [wave, [blueWave, redWave]] = [waves[0], colourWaves]
  if (!wave || !blueWave || !redWave) return picture

  for (let y = 0, pixel = 0; y < height; y++) {
    for (let x = 0; x < width; x++, pixel++) {
      const at = 4 * pixel
      const half = (y >> 1) * blueWave.width + (x >> 1)
      const lighter = -(wave.data[pixel] as number)
      const bluer = lighter - (blueWave.data[half] as number)
      const redder = lighter - (redWave.data[half] as number)
      data[at] = (data[at] as number) + redder
      data[at + 1] = (data[at + 1] as number) + (lighter - 0.299 * redder - 0.114 * bluer) / 0.587
      data[at + 2] = (data[at + 2] as number) + bluer
    }
  }
  return picture
}

/** Brightness, and at half the size how much bluer and redder than grey. */
function planesOf({ width, height, data }: Raster): readonly [Plane, Plane, Plane] {
  const half = { width: Math.ceil(width / 2), height: Math.ceil(height / 2) }
  const bright = new Float32Array(width * height)
  const blueness = new Float32Array(half.width * half.height)
  const redness = new Float32Array(half.width * half.height)
  for (let y = 0, pixel = 0; y < height; y++) {
    const row = (y >> 1) * half.width
    // In an odd last row or column a half-size pixel covers fewer.
    const rows = y === height - 1 && y % 2 === 0 ? 1 : 2
    for (let x = 0; x < width; x++, pixel++) {
      const at = 4 * pixel
      const grey = luma(data[at] as number, data[at + 1] as number, data[at + 2] as number)
      bright[pixel] = grey
      const to = row + (x >> 1)
      const share = 1 / (rows * (x === width - 1 && x % 2 === 0 ? 1 : 2))
      blueness[to] = (blueness[to] as number) + ((data[at + 2] as number) - grey) * share
      redness[to] = (redness[to] as number) + ((data[at] as number) - grey) * share
    }
  }
  return [
    { width, height, data: bright },
    { ...half, data: blueness },
    { ...half, data: redness },
  ]
}

/** What the lone waves add to each plane. Given one plane, its tiles are worked on in pairs, given two, theirs together. */
function wavesIn(planes: readonly Plane[], search: Search): Plane[] {
  const { tile } = search
  const step = tile / 2
  const [{ width, height } = { width: 0, height: 0 }] = planes
  const found = planes.map(() => ({ width, height, data: new Float32Array(width * height) }))
  const window = Float32Array.from({ length: tile }, (_, at) => Math.sin((Math.PI * (at + 0.5)) / tile))
  const spectra = spectrumCleaner(search)

  const places: { plane: number; left: number; top: number }[] = []
  for (let top = -step; top < height; top += step) {
    for (let left = -step; left < width; left += step) {
      for (const plane of planes.keys()) places.push({ plane, left, top })
    }
  }
  for (let at = 0; at < places.length; at += 2) {
    const pair = places.slice(at, at + 2)
    for (const [part, { plane, left, top }] of pair.entries()) {
      readTile(planes[plane] as Plane, left, top, window, spectra.parts[part] as Float32Array)
    }
    if (pair.length === 1) spectra.parts[1]?.fill(0)
    if (!spectra.keepWaves()) continue
    for (const [part, { plane, left, top }] of pair.entries()) {
      addTile(spectra.parts[part] as Float32Array, window, found[plane] as Plane, left, top)
    }
  }
  return found
}

/** Outside, the picture goes on as its mirror image. */
function mirror(at: number, length: number): number {
  const turn = 2 * length
  const within = ((at % turn) + turn) % turn
  return within < length ? within : turn - 1 - within
}

function readTile({ width, height, data }: Plane, left: number, top: number, window: Float32Array, tile: Float32Array) {
  const size = window.length
  const columns = Int32Array.from({ length: size }, (_, x) => mirror(left + x, width))
  for (let y = 0, at = 0; y < size; y++) {
    const row = mirror(top + y, height) * width
    const weight = window[y] as number
    for (let x = 0; x < size; x++, at++) {
      tile[at] = (data[row + (columns[x] as number)] as number) * weight * (window[x] as number)
    }
  }
}

function addTile(tile: Float32Array, window: Float32Array, { width, height, data }: Plane, left: number, top: number) {
  const size = window.length
  const fromX = Math.max(0, -left)
  const toX = Math.min(size, width - left)
  for (let y = Math.max(0, -top); y < Math.min(size, height - top); y++) {
    const row = (top + y) * width + left
    const weight = window[y] as number
    for (let x = fromX; x < toX; x++) {
      data[row + x] = (data[row + x] as number) + (tile[y * size + x] as number) * weight * (window[x] as number)
    }
  }
}

/** Two real tiles as the two parts of one complex field. */
function spectrumCleaner({ tile: size, nearest, aboveRing, aboveNeighbours }: Search) {
  const { transform } = fourier(size)
  const real = new Float32Array(size * size)
  const imaginary = new Float32Array(size * size)
  const strengths = new Float32Array(size * size)
  const shares = new Float32Array(size * size)
  const sample = new Float32Array(48)
  const kept = [new Float32Array(size * size), new Float32Array(size * size)] as const
  const mask = size - 1
  const rings = ringsOf(size, nearest)

  /** How much of each frequency is a lone wave, for one of the two tiles; false when there is none. */
  const findWaves = (): boolean => {
    shares.fill(0)
    let any = false
    for (const ring of rings) {
      const limit = aboveRing * middleOf(strengths, ring, sample)
      for (let place = 0; place < ring.length; place++) {
        const at = ring[place] as number
        const strength = strengths[at] as number
        if (strength <= limit) continue
        const around = surroundings(strengths, at, size)
        if (strength <= aboveNeighbours * around) continue
        any = true
        lower(strengths, shares, at, around, size)
      }
    }
    return any
  }

  return {
    parts: [real, imaginary] as const,
    /** Leaves in both tiles what their lone waves add; false when there are none in either. */
    keepWaves(): boolean {
      transform(real, imaginary)
      let any = false
      for (const part of [0, 1] as const) {
        for (let at = 0; at < strengths.length; at++) {
          const other = (((size - (at >> rings.bits)) & mask) << rings.bits) | ((size - at) & mask)
          const sign = part === 0 ? 1 : -1
          const a = (real[at] as number) + sign * (real[other] as number)
          const b = (imaginary[at] as number) - sign * (imaginary[other] as number)
          strengths[at] = Math.sqrt(a * a + b * b) / 2
        }
        any = findWaves() || any
        kept[part].set(shares)
      }
      if (!any) return false
      takeParts(real, imaginary, kept, size, rings.bits)
      transform(real, imaginary)
      // A second transform counts backwards.
      reverse(real, size, rings.bits)
      reverse(imaginary, size, rings.bits)
      return true
    },
  }
}

/** The frequencies of half the spectrum (the other half mirrors it), by their distance from zero. */
function ringsOf(size: number, nearest: number): Int32Array[] & { bits: number } {
  const rings: number[][] = []
  const half = size / 2
  for (let row = 0; row < size; row++) {
    for (let column = 0; column <= half; column++) {
      const distance = Math.round(Math.hypot(row < half ? row : row - size, column))
      if (distance < nearest) continue
      rings[distance] ??= []
      rings[distance].push(row * size + column)
    }
  }
  return Object.assign(
    rings.filter(Boolean).map((ring) => Int32Array.from(ring)),
    { bits: Math.log2(size) },
  )
}

/** The median of a ring's strengths, or in a large ring that of some spread over it, which is as good and much quicker. */
function middleOf(strengths: Float32Array, ring: Int32Array, sample: Float32Array): number {
  const count = Math.min(ring.length, sample.length)
  for (let at = 0; at < count; at++) {
    sample[at] = strengths[ring[Math.floor((at * ring.length) / count)] as number] as number
  }
  return sample.subarray(0, count).sort()[count >> 1] as number
}

/** The mean strength on the square of 32 frequencies around one. */
function surroundings(strengths: Float32Array, at: number, size: number): number {
  const row = Math.floor(at / size)
  const column = at % size
  const look = (down: number, right: number) =>
    (strengths[((row + down + size) % size) * size + ((column + right + size) % size)] as number) ** 2
  let sum = 0
  for (let along = -4; along < 4; along++) sum += look(-4, along) + look(along, 4) + look(4, -along) + look(-along, -4)
  return Math.sqrt(sum / 32)
}

/** Marks what a peak and the frequencies beside it have too much, there and at their mirror images. */
function lower(strengths: Float32Array, shares: Float32Array, at: number, around: number, size: number): void {
  const row = Math.floor(at / size)
  const column = at % size
  for (let down = -2; down <= 2; down++) {
    for (let right = -2; right <= 2; right++) {
      const y = (row + down + size) % size
      const x = (column + right + size) % size
      const strength = strengths[y * size + x] as number
      if (strength <= around) continue
      const share = Math.max(shares[y * size + x] as number, 1 - around / strength)
      shares[y * size + x] = share
      shares[((size - y) % size) * size + ((size - x) % size)] = share
    }
  }
}

/** Keeps of each tile's spectrum its own shares, and scales for the way back. */
function takeParts(
  real: Float32Array,
  imaginary: Float32Array,
  [first, second]: readonly [Float32Array, Float32Array],
  size: number,
  bits: number,
): void {
  const mask = size - 1
  const scale = 1 / (2 * size * size)
  for (let at = 0; at < real.length; at++) {
    const other = (((size - (at >> bits)) & mask) << bits) | ((size - at) & mask)
    if (other < at) continue
    const [a, b, c, d] = [real[at], imaginary[at], real[other], imaginary[other]] as [number, number, number, number]
    const one = (first[at] as number) * scale
    const two = (second[at] as number) * scale
    // The first tile's spectrum is (a + c, b − d), the second one's (b + d, c − a).
    const [p, q, r, s] = [one * (a + c), one * (b - d), two * (b + d), two * (c - a)]
    real[at] = p - s
    imaginary[at] = q + r
    real[other] = p + s
    imaginary[other] = r - q
  }
}

function reverse(field: Float32Array, size: number, bits: number): void {
  const mask = size - 1
  for (let at = 0; at < field.length; at++) {
    const other = (((size - (at >> bits)) & mask) << bits) | ((size - at) & mask)
    if (other <= at) continue
    const value = field[at] as number
    field[at] = field[other] as number
    field[other] = value
  }
}
