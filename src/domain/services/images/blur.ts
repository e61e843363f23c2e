import { greysOf } from '@/core/pictures/grey'
import { hasTransparency, type Raster } from '@/core/pictures/raster'

/** Blurs one line of values in place. */
type BlurLine = (line: Float32Array) => void

/**
 * Three running means one after the other come close to a Gaussian and take the same time for every strength. Their
 * widths are those that SVG prescribes for its own blur. The last pixel goes on outside.
 */
function runningMeans(sigma: number, length: number): BlurLine {
  const size = Math.floor((sigma * 3 * Math.sqrt(2 * Math.PI)) / 4 + 0.5)
  const other = new Float32Array(length)
  // Even widths have no middle: one mean leans to the left, one to the right, and the third is a pixel wider.
  const [first, second, third] =
    size % 2 === 1
      ? [
          [(size - 1) / 2, (size - 1) / 2] as const,
          [(size - 1) / 2, (size - 1) / 2] as const,
          [(size - 1) / 2, (size - 1) / 2] as const,
        ]
      : [[size / 2, size / 2 - 1] as const, [size / 2 - 1, size / 2] as const, [size / 2, size / 2] as const]
  return (line) => {
    if (size < 2) return
    runningMean(line, other, ...first)
    runningMean(other, line, ...second)
    runningMean(line, other, ...third)
    line.set(other)
  }
}

function runningMean(from: Float32Array, to: Float32Array, before: number, after: number): void {
  const last = from.length - 1
  const width = before + after + 1
  let sum = 0
  for (let at = -before; at <= after; at++) sum += from[Math.min(last, Math.max(0, at))] as number
  for (let at = 0; at <= last; at++) {
    to[at] = sum / width
    sum += (from[Math.min(last, at + after + 1)] as number) - (from[Math.max(0, at - before)] as number)
  }
}

/** The true kernel, for small strengths where the means' shape would show. */
function gaussian(sigma: number, length: number): BlurLine {
  const reach = Math.ceil(3 * sigma)
  const kernel = Float32Array.from({ length: reach + 1 }, (_, at) => Math.exp(-(at * at) / (2 * sigma * sigma)))
  const sum = 2 * kernel.reduce((total, weight) => total + weight, 0) - 1
  const source = new Float32Array(length + 2 * reach)
  return (line) => {
    source.fill(line[0] as number, 0, reach)
    source.set(line, reach)
    source.fill(line[length - 1] as number, reach + length)
    for (let at = 0; at < length; at++) {
      let value = (kernel[0] as number) * (source[at + reach] as number)
      for (let away = 1; away <= reach; away++) {
        const both = (source[at + reach - away] as number) + (source[at + reach + away] as number)
        value += (kernel[away] as number) * both
      }
      line[at] = value / sum
    }
  }
}

interface Plane {
  readonly width: number
  readonly height: number
  /** Values that stand `step` places apart, the first one at `first`. */
  readonly data: Uint8Array | Uint8ClampedArray
  readonly step: number
  readonly first: number
}

const columnsAtOnce = 16

function blurPlane({ width, height, data, step, first }: Plane, blurLine: (length: number) => BlurLine): void {
  const blurRow = blurLine(width)
  const row = new Float32Array(width)
  for (let y = 0; y < height; y++) {
    const begin = first + step * y * width
    for (let x = 0, at = begin; x < width; x++, at += step) row[x] = data[at] as number
    blurRow(row)
    for (let x = 0, at = begin; x < width; x++, at += step) data[at] = (row[x] as number) + 0.5
  }
  // Columns lie far apart in memory: some of them together are read and written much faster.
  const blurColumn = blurLine(height)
  const columns = Array.from({ length: columnsAtOnce }, () => new Float32Array(height))
  for (let left = 0; left < width; left += columnsAtOnce) {
    const count = Math.min(columnsAtOnce, width - left)
    for (let y = 0; y < height; y++) {
      const begin = first + step * (y * width + left)
      for (let x = 0; x < count; x++) (columns[x] as Float32Array)[y] = data[begin + step * x] as number
    }
    for (let x = 0; x < count; x++) blurColumn(columns[x] as Float32Array)
    for (let y = 0; y < height; y++) {
      const begin = first + step * (y * width + left)
      for (let x = 0; x < count; x++) data[begin + step * x] = ((columns[x] as Float32Array)[y] as number) + 0.5
    }
  }
}

/** Blurs a picture in place. Colours count by their alpha, so that nothing hidden shows at a transparent edge. */
export function blur(picture: Raster, sigma: number): Raster {
  const { width, height, data } = picture
  multiplyByAlpha(data)
  // Rounded like the others, and not by the array, which rounds halves to even.
  const bytes = new Uint8Array(data.buffer, data.byteOffset, data.length)
  for (let channel = 0; channel < 4; channel++) {
    blurPlane({ width, height, data: bytes, step: 4, first: channel }, (length) => runningMeans(sigma, length))
  }
  divideByAlpha(data)
  return picture
}

function multiplyByAlpha(data: Uint8ClampedArray): void {
  for (let at = 0; at < data.length; at += 4) {
    const share = (data[at + 3] as number) / 255
    if (share === 1) continue
    for (let channel = 0; channel < 3; channel++) data[at + channel] = (data[at + channel] as number) * share
  }
}

function divideByAlpha(data: Uint8ClampedArray): void {
  for (let at = 0; at < data.length; at += 4) {
    const alpha = data[at + 3] as number
    if (alpha === 255 || alpha === 0) continue
    for (let channel = 0; channel < 3; channel++) data[at + channel] = ((data[at + channel] as number) * 255) / alpha
  }
}

/** How bright it is around each pixel. Transparent parts are neither dark nor bright. */
function surroundings(picture: Raster, bright: Uint8Array, blurLine: (length: number) => BlurLine): Uint8Array {
  const { width, height, data } = picture
  const blurred = (plane: Uint8Array) => {
    blurPlane({ width, height, data: plane, step: 1, first: 0 }, blurLine)
    return plane
  }
  if (!hasTransparency(picture)) return blurred(bright.slice())
  const alphas = Uint8Array.from(bright, (_, pixel) => data[4 * pixel + 3] as number)
  const seen = blurred(bright.map((value, pixel) => (value * (alphas[pixel] as number)) / 255 + 0.5))
  const shares = blurred(alphas)
  return seen.map((value, pixel) => Math.min(255, (255 * value) / Math.max(1, shares[pixel] as number) + 0.5))
}

/** What differs from its surroundings differs more. Steps of one or two levels are noise and stay. */
export function sharpen(picture: Raster, strength: number, sigma: number): Raster {
  const { data } = picture
  const bright = greysOf(picture)
  const soft = surroundings(picture, bright, (length) => gaussian(sigma, length))
  for (let pixel = 0, at = 0; pixel < bright.length; pixel++, at += 4) {
    const edge = (bright[pixel] as number) - (soft[pixel] as number)
    if (Math.abs(edge) <= 2) continue
    for (let channel = 0; channel < 3; channel++) data[at + channel] = (data[at + channel] as number) + strength * edge
  }
  return picture
}

/** A pencil drawing: dark where a pixel is darker than its surroundings, white elsewhere. */
export function sketch(picture: Raster, sigma: number, depth: number): Raster {
  const { data } = picture
  const bright = greysOf(picture)
  const soft = surroundings(picture, bright, (length) => runningMeans(sigma, length))
  for (let pixel = 0, at = 0; pixel < bright.length; pixel++, at += 4) {
    const share = Math.min(1, ((bright[pixel] as number) + 16) / ((soft[pixel] as number) + 16))
    data.fill(255 * share ** depth, at, at + 3)
  }
  return picture
}
