import { crc32 } from '../crc32'

/** Red, green and blue of each pixel, from the top left. */
export interface OpaquePicture {
  readonly width: number
  readonly height: number
  readonly data: Uint8Array<ArrayBuffer>
}

/** Writes a PNG without a channel for transparency. The browser's own compression takes a third of a package's time. */
export async function writeOpaquePng({ width, height, data }: OpaquePicture): Promise<Uint8Array<ArrayBuffer>> {
  const length = 3 * width
  // Before each row stands that its values are given as they are.
  const rows = new Uint8Array((length + 1) * height)
  for (let row = 0; row < height; row++) {
    rows.set(data.subarray(row * length, (row + 1) * length), row * (length + 1) + 1)
  }
  const compressed = new Blob([rows]).stream().pipeThrough(new CompressionStream('deflate'))
  const content = new Uint8Array(await new Response(compressed).arrayBuffer())

  const size = new DataView(new ArrayBuffer(13))
  size.setUint32(0, width)
  size.setUint32(4, height)
  size.setUint8(8, 8)
  size.setUint8(9, 2)
  const signature = Uint8Array.of(0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a)
  const parts = [
    signature,
    ...pngPart('IHDR', new Uint8Array(size.buffer)),
    ...pngPart('IDAT', content),
    ...pngPart('IEND', new Uint8Array()),
  ]
  return new Uint8Array(await new Blob(parts).arrayBuffer())
}

/** In pieces, so that a large one isn't copied. */
export function pngPart(name: string, content: Uint8Array<ArrayBuffer>): Uint8Array<ArrayBuffer>[] {
  const letters = new TextEncoder().encode(name)
  return [numberOf(content.length), letters, content, numberOf(crc32(content, crc32(letters)))]
}

function numberOf(value: number): Uint8Array<ArrayBuffer> {
  const bytes = new DataView(new ArrayBuffer(4))
  bytes.setUint32(0, value)
  return new Uint8Array(bytes.buffer)
}
