import type { Raw } from 'sharp'

interface Pixels {
  readonly data: Buffer
  readonly raw: Raw
}

/** The pixels of a BMP file, which the picture library doesn't read. Fails with a RangeError on one that isn't whole. */
export function readBitmap(file: Buffer): Pixels {
  const pixelsAt = file.readUInt32LE(10)
  const headLength = file.readUInt32LE(14)
  const width = file.readInt32LE(18)
  const storedHeight = file.readInt32LE(22)
  const height = Math.abs(storedHeight)
  const bits = file.readUInt16LE(28)
  const compression = file.readUInt32LE(30)
  const isPlain = compression === 0 || (compression === 3 && bits === 32)
  if (![1, 4, 8, 24, 32].includes(bits) || !isPlain) throw new RangeError('unknown kind of bitmap')

  const rowLength = Math.ceil((width * bits) / 32) * 4
  if (width <= 0 || pixelsAt + rowLength * height > file.length) throw new RangeError('cut bitmap')
  const data = Buffer.alloc(width * height * 3)
  for (let y = 0; y < height; y++) {
    // The lowest row comes first, unless the height is negative.
    const row = pixelsAt + rowLength * (storedHeight < 0 ? y : height - 1 - y)
    for (let x = 0; x < width; x++) {
      let from = row + (x * bits) / 8
      if (bits <= 8) {
        const shift = 8 - bits - ((x * bits) % 8)
        const colour = ((file[Math.floor(from)] ?? 0) >> shift) & (2 ** bits - 1)
        from = 14 + headLength + 4 * colour
      }
      const to = 3 * (y * width + x)
      data[to] = file[from + 2] ?? 0
      data[to + 1] = file[from + 1] ?? 0
      data[to + 2] = file[from] ?? 0
    }
  }
  return { data, raw: { width, height, channels: 3 } }
}
