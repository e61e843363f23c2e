import { fromHex } from '../bytes'
import { scales, transform } from './cosine_transform'
import { firstCodes, otherCodes, stepsAtHalf } from './jpeg_tables'
import type { Raster } from './raster'

/** Where a block's coefficients stand, from the coarsest to the finest. */
const zigzag = [
  0, 1, 8, 16, 9, 2, 3, 10, 17, 24, 32, 25, 18, 11, 4, 5, 12, 19, 26, 33, 40, 48, 41, 34, 27, 20, 13, 6, 7, 14, 21, 28,
  35, 42, 49, 56, 57, 50, 43, 36, 29, 22, 15, 23, 30, 37, 44, 51, 58, 59, 52, 45, 38, 31, 39, 46, 53, 60, 61, 54, 47,
  55, 62, 63,
]

/** More than a block of all three components can take. */
const mostBytesOfBlocks = 1500

/** Writes a baseline JPEG that keeps all colour detail, which browsers halve. Quality is from 1 to 100. */
export function writeJpeg({ data, width, height }: Raster, quality: number): Uint8Array<ArrayBuffer> {
  const steps = stepsAtHalf.map((half) => stepsFor(half, quality))
  const factors = steps.map((steps) =>
    Float32Array.from(steps, (step, at) => {
      const place = zigzag[at] as number
      return 1 / (step * 8 * (scales[place >> 3] as number) * (scales[place & 7] as number))
    }),
  )
  const first = firstCodes.map(codesOf)
  const others = otherCodes.map(codesOf)

  let bytes = new Uint8Array(width * height + 10_000)
  const head = headOf(steps, width, height)
  bytes.set(head)
  let length = head.length
  let waiting = 0
  let bits = 0
  const write = (value: number, size: number) => {
    waiting = (waiting << size) | value
    bits += size
    while (bits >= 8) {
      bits -= 8
      const byte = (waiting >> bits) & 0xff
      bytes[length++] = byte
      // Otherwise it would begin a marker.
      if (byte === 0xff) bytes[length++] = 0
    }
  }
  /** The code and, behind it, the value's own bits: negative ones count from the other end. */
  const writeValue = (codes: Int32Array, zeros: number, value: number) => {
    const size = 32 - Math.clz32(Math.abs(value))
    const code = codes[(zeros << 4) | size] as number
    write(code >> 5, code & 31)
    if (size > 0) write(value < 0 ? value + (1 << size) - 1 : value, size)
  }

  const lasts = [0, 0, 0]
  const block = new Float32Array(64)
  const values = new Int32Array(64)
  const writeBlock = (component: number) => {
    const kind = component === 0 ? 0 : 1
    const factor = factors[kind] as Float32Array
    const codes = others[kind] as Int32Array
    transform(block)
    let end = 0
    for (let at = 0; at < 64; at++) {
      const value = (block[zigzag[at] as number] as number) * (factor[at] as number)
      // Rounds, and quicker than Math.round.
      const whole = ((value + 16384.5) | 0) - 16384
      values[at] = whole
      if (whole !== 0) end = at
    }
    const average = values[0] as number
    writeValue(first[kind] as Int32Array, 0, average - (lasts[component] as number))
    lasts[component] = average
    for (let at = 1, zeros = 0; at <= end; at++) {
      const value = values[at] as number
      if (value === 0) zeros++
      else {
        for (; zeros > 15; zeros -= 16) writeValue(codes, 15, 0)
        writeValue(codes, zeros, value)
        zeros = 0
      }
    }
    if (end < 63) writeValue(codes, 0, 0)
  }

  for (let top = 0; top < height; top += 8) {
    const needed = length + Math.ceil(width / 8) * mostBytesOfBlocks
    if (needed > bytes.length) {
      const larger = new Uint8Array(2 * needed)
      larger.set(bytes)
      bytes = larger
    }
    for (let left = 0; left < width; left += 8) {
      for (let component = 0; component < 3; component++) {
        const [red, green, blue, middle] = shares[component] as Shares
        for (let place = 0; place < 64; ) {
          // Beyond the border its last pixels go on.
          const row = Math.min(top + (place >> 3), height - 1) * width
          const last = 4 * (row + width - 1)
          for (let at = 4 * (row + left), end = at + 32; at < end; at += 4) {
            const pixel = Math.min(at, last)
            block[place++] =
              red * (data[pixel] as number) +
              green * (data[pixel + 1] as number) +
              blue * (data[pixel + 2] as number) -
              middle
          }
        }
        writeBlock(component)
      }
    }
  }
  write(0x7f, 7)
  bytes[length++] = 0xff
  bytes[length++] = 0xd9
  return bytes.slice(0, length)
}

type Shares = readonly [red: number, green: number, blue: number, middle: number]

/** Brightness, and how blue and how red it is. */
const shares: readonly Shares[] = [
  [0.299, 0.587, 0.114, 128],
  [-0.168735892, -0.331264108, 0.5, 0],
  [0.5, -0.418687589, -0.081312411, 0],
]

function stepsFor(half: string, quality: number): Uint8Array {
  const percent = quality < 50 ? 5000 / quality : 200 - 2 * quality
  return fromHex(half).map((step) => Math.min(255, Math.max(1, Math.floor((step * percent + 50) / 100))))
}

/** By what they stand for: the code, and in its last five bits its length. */
function codesOf({ counts, symbols }: { counts: string; symbols: string }): Int32Array {
  const codes = new Int32Array(256)
  const order = fromHex(symbols)
  let code = 0
  let at = 0
  for (const [more, count] of fromHex(counts).entries()) {
    for (let taken = 0; taken < count; taken++) codes[order[at++] as number] = (code++ << 5) | (more + 1)
    code <<= 1
  }
  return codes
}

function headOf(steps: readonly Uint8Array[], width: number, height: number): Uint8Array {
  const segment = (marker: number, ...content: number[]) => {
    const length = content.length + 2
    return [0xff, marker, length >> 8, length & 0xff, ...content]
  }
  const tables = [firstCodes, otherCodes].flatMap((pair, kind) =>
    pair.flatMap(({ counts, symbols }, at) => segment(0xc4, (kind << 4) | at, ...fromHex(counts + symbols))),
  )
  const size = [height >> 8, height & 0xff, width >> 8, width & 0xff]
  return Uint8Array.from([
    ...[0xff, 0xd8],
    ...segment(0xe0, 0x4a, 0x46, 0x49, 0x46, 0, 1, 1, 0, 0, 1, 0, 1, 0, 0),
    ...steps.flatMap((steps, at) => segment(0xdb, at, ...steps)),
    ...segment(0xc0, 8, ...size, 3, 1, 0x11, 0, 2, 0x11, 1, 3, 0x11, 1),
    ...tables,
    ...segment(0xda, 3, 1, 0, 2, 0x11, 3, 0x11, 0, 63, 0),
  ])
}
