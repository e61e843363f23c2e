import type { ImageSize } from '@/core/pictures/image_size'
import { notesInPart } from '@/core/pictures/notes_in_part'
import { canvasOf } from './canvas'

interface LyingWebp {
  /** The same file without its notes: some browsers turn a WebP as they say, others don't. */
  readonly stored: Blob
  readonly turn: (bitmap: ImageBitmap) => ImageBitmap
  /** Upright sides of stored ones, and the other way round. */
  readonly sidesOf: (size: ImageSize) => ImageSize
}

/** Nothing for an upright WebP and for other files. */
export async function lyingWebp(file: Blob): Promise<LyingWebp | undefined> {
  const head = new Uint8Array(await file.slice(0, 21).arrayBuffer())
  const hasNotes = /^RIFF.{4}WEBPVP8X/s.test(String.fromCharCode(...head)) && (head[20] ?? 0) & 8
  if (!hasNotes) return undefined
  const { part, notes } = notesInPart(new Uint8Array(await file.arrayBuffer())) ?? {}
  const axes = axesOf[notes?.orientation ?? 1]
  if (!part || !axes) return undefined
  const sidesOf = ({ width, height }: ImageSize) =>
    axes[0] === 0 ? { width: height, height: width } : { width, height }
  return {
    // Decoders pass over names that they don't know.
    stored: new Blob([file.slice(0, part.at), 'NONE', file.slice(part.at + 4)]),
    sidesOf,
    turn(bitmap) {
      const { width, height } = sidesOf(bitmap)
      const { canvas, context } = canvasOf(width, height)
      const [a, b, c, d] = axes
      context.setTransform(a, b, c, d, a + c < 0 ? width : 0, b + d < 0 ? height : 0)
      context.drawImage(bitmap, 0, 0)
      bitmap.close()
      return canvas.transferToImageBitmap()
    },
  }
}

/** Where the stored picture's right and its bottom point to, by orientation. */
const axesOf: Readonly<Record<number, readonly [number, number, number, number]>> = {
  2: [-1, 0, 0, 1],
  3: [-1, 0, 0, -1],
  4: [1, 0, 0, -1],
  5: [0, 1, 1, 0],
  6: [0, 1, -1, 0],
  7: [0, -1, -1, 0],
  8: [0, -1, 1, 0],
}
