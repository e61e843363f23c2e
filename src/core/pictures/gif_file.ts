import { GifReader, GifWriter } from 'omggif'
import { FormatError } from '../errors'
import { type IndexedPicture, quantize } from './quantize'
import { newRaster, type Raster } from './raster'

export interface GifFrame extends IndexedPicture {
  /** In hundredths of a second. */
  readonly delay: number
}

interface GifOptions {
  /** 0 repeats for ever; without it the file plays once. */
  readonly loop?: number
}

/** Writes frames of one size as an animation. Each has its own colours; at most one of them can be transparent. */
export function writeGif(frames: readonly GifFrame[], { loop }: GifOptions = {}): Uint8Array<ArrayBuffer> {
  const [{ width, height } = { width: 1, height: 1 }] = frames
  // The writer loses what doesn't fit, without an error. Noise needs the most: 1.4 bytes a pixel.
  const room = frames.reduce((sum, { pixels }) => sum + 1.5 * pixels.length + 2000, 1000)
  const bytes = new Uint8Array(Math.ceil(room))
  const writer = new GifWriter(bytes, width, height, frames.length > 1 && loop !== undefined ? { loop } : {})
  for (const { palette, pixels, delay } of frames) {
    const clear = palette.flatMap(([, , , alpha], place) => (alpha < 128 ? [place] : []))
    const [transparent = -1] = clear
    const shown = clear.length > 1 ? pixels.map((place) => (clear.includes(place) ? transparent : place)) : pixels
    const colours = palette.map(([red, green, blue]) => (red << 16) | (green << 8) | blue)
    // The format knows palettes of 2, 4 … 256 colours.
    while (colours.length < 2 || (colours.length & (colours.length - 1)) !== 0) colours.push(0)
    writer.addFrame(0, 0, width, height, shown, {
      palette: colours,
      delay,
      // The next frame begins on an empty ground, so that nothing shines through.
      disposal: 2,
      ...(transparent >= 0 && { transparent }),
    })
  }
  return bytes.slice(0, writer.end())
}

export interface Animation {
  readonly frames: readonly GifFrame[]
  readonly loop?: number
}

const mostPixels = 100_000_000

/** All frames as they are seen, each whole. A file stores only what changes from one to the next. */
export function readGif(bytes: Uint8Array): Animation {
  const reader = readerOf(bytes)
  const { width, height } = reader
  requireRoom(width * height * reader.numFrames())
  const seen = newRaster(width, height)
  let before: Uint8ClampedArray | undefined
  const frames: GifFrame[] = []
  for (let frame = 0; frame < reader.numFrames(); frame++) {
    const { x, y, width: across, height: down, delay, disposal } = reader.frameInfo(frame)
    if (disposal === 3) before = seen.data.slice()
    try {
      reader.decodeAndBlitFrameRGBA(frame, seen.data)
    } catch {
      throw new FormatError('动图文件不完整，读不出全部画面')
    }
    frames.push({ ...quantize(seen), delay })
    if (disposal === 3 && before) seen.data.set(before)
    if (disposal === 2) {
      for (let row = y; row < y + down; row++) seen.data.fill(0, 4 * (row * width + x), 4 * (row * width + x + across))
    }
  }
  return { frames, loop: reader.loopCount() ?? undefined }
}

export function requireRoom(pixels: number): void {
  if (pixels > mostPixels) throw new FormatError('GIF 画面总量过大，请减少帧数或尺寸')
}

function readerOf(bytes: Uint8Array): GifReader {
  if (String.fromCharCode(...bytes.subarray(0, 4)) !== 'GIF8') throw new FormatError('请选择 GIF 动图')
  try {
    return new GifReader(bytes)
  } catch {
    throw new FormatError('动图文件不完整，读不出全部画面')
  }
}

/** An indexed picture's pixels in full. */
export function paint({ width, height, palette, pixels }: IndexedPicture): Raster {
  const raster = newRaster(width, height)
  const colours = new Uint32Array(Uint8Array.from(palette.flat()).buffer)
  const target = new Uint32Array(raster.data.buffer)
  for (let at = 0; at < pixels.length; at++) target[at] = colours[pixels[at] as number] as number
  return raster
}
