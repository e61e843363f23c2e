import { heifSize } from './heif_size'
import { readJpegHeader } from './jpeg_header'

export interface ImageSize {
  readonly width: number
  readonly height: number
}

export interface StoredSize extends ImageSize {
  /** The picture is shown upright: its width is the height here. */
  readonly isTurned?: true
}

/** Width and height from a picture's first bytes, without decoding it. Nothing when it is no PNG, JPEG, GIF, WebP, BMP, AVIF or HEIC. */
export function readImageSize(bytes: Uint8Array): StoredSize | undefined {
  const view = new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength)
  const tag = (at: number, length: number) => String.fromCharCode(...bytes.subarray(at, at + length))
  try {
    if (tag(0, 8) === '\x89PNG\r\n\x1a\n') return { width: view.getUint32(16), height: view.getUint32(20) }
    if (tag(0, 4) === 'GIF8') return { width: view.getUint16(6, true), height: view.getUint16(8, true) }
    if (tag(0, 2) === 'BM') return bitmapSize(view)
    if (tag(0, 4) === 'RIFF' && tag(8, 4) === 'WEBP') return webpSize(view, tag(12, 4))
    if (tag(4, 4) === 'ftyp') return heifSize(view)
    const frame = readJpegHeader(view)
    if (frame) return { width: frame.width, height: frame.height, ...(frame.orientation > 4 && { isTurned: true }) }
  } catch (error) {
    // The file ends within its header.
    if (!(error instanceof RangeError)) throw error
  }
  return undefined
}

function bitmapSize(view: DataView): ImageSize {
  if (view.getUint32(14, true) === 12) return { width: view.getUint16(18, true), height: view.getUint16(20, true) }
  return { width: view.getInt32(18, true), height: Math.abs(view.getInt32(22, true)) }
}

function webpSize(view: DataView, kind: string): ImageSize | undefined {
  if (kind === 'VP8 ') return { width: view.getUint16(26, true) & 0x3fff, height: view.getUint16(28, true) & 0x3fff }
  if (kind === 'VP8L') {
    const bits = view.getUint32(21, true)
    return { width: (bits & 0x3fff) + 1, height: ((bits >>> 14) & 0x3fff) + 1 }
  }
  if (kind !== 'VP8X') return undefined
  const size24 = (at: number) => view.getUint16(at, true) + (view.getUint8(at + 2) << 16) + 1
  return { width: size24(24), height: size24(27) }
}
