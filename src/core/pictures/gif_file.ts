import { GifReader } from 'omggif'
import { FormatError } from '../errors'
import { startGif } from './gif_writer'
import { type IndexedPicture, quantize } from './quantize'
import { newRaster, type Raster } from './raster'

export interface GifFrame extends IndexedPicture {
  /** In hundredths of a second. */
  readonly delay: number
}

interface GifOptions {
  /** 0 repeats for ever; without it the file plays once. */
  readonly loop?: number | undefined
  /** Hears how far it is, from 0 to 1. */
  readonly report?: ((done: number) => void) | undefined
}

/** Writes frames of one size as an animation. */
export function writeGif(frames: readonly GifFrame[], { loop, report }: GifOptions = {}): Uint8Array<ArrayBuffer> {
  const gif = startGif(frames[0] ?? { width: 1, height: 1 }, { loop: frames.length > 1 ? loop : undefined })
  for (const [at, frame] of frames.entries()) {
    gif.add(paint(frame), frame.delay)
    report?.((at + 1) / frames.length)
  }
  return gif.end()
}

export interface Animation {
  readonly frames: readonly GifFrame[]
  readonly loop?: number
}

const incomplete = '动图文件不完整，读不出全部画面'
const mostPixels = 100_000_000

/** All frames as they are seen, each whole. A file stores only what changes from one to the next. */
export function readGif(bytes: Uint8Array): Animation {
  const { width, height, count, loop, pictures } = openGifFile(bytes)
  requireRoom(width * height * count, '请先用「图片尺寸调整」缩小')
  return { frames: Array.from(pictures(), ({ picture, delay }) => ({ ...quantize(picture), delay })), loop }
}

export interface SeenPicture {
  /** The next one is drawn over it. */
  readonly picture: Raster
  /** In hundredths of a second. */
  readonly delay: number
}

/** A GIF whose pictures are read one after the other. */
export function openGifFile(bytes: Uint8Array) {
  const reader = readerOf(bytes)
  const { width, height } = reader
  return {
    width,
    height,
    count: reader.numFrames(),
    loop: reader.loopCount() ?? undefined,
    pictures: () => picturesOf(reader),
  }
}

function* picturesOf(reader: GifReader): Generator<SeenPicture> {
  const { width, height } = reader
  const seen = newRaster(width, height)
  let before: Uint8ClampedArray | undefined
  for (let frame = 0; frame < reader.numFrames(); frame++) {
    const { x, y, width: across, height: down, delay, disposal } = reader.frameInfo(frame)
    if (disposal === 3) before = seen.data.slice()
    try {
      reader.decodeAndBlitFrameRGBA(frame, seen.data)
    } catch {
      throw new FormatError(incomplete)
    }
    yield { picture: seen, delay }
    if (disposal === 3 && before) seen.data.set(before)
    if (disposal === 2) {
      for (let row = y; row < y + down; row++) seen.data.fill(0, 4 * (row * width + x), 4 * (row * width + x + across))
    }
  }
}

export function requireRoom(pixels: number, advice = '请减少帧数或尺寸'): void {
  if (pixels > mostPixels) throw new FormatError(`GIF 画面总量过大，${advice}`)
}

function readerOf(bytes: Uint8Array): GifReader {
  if (String.fromCharCode(...bytes.subarray(0, 4)) !== 'GIF8') throw new FormatError('请选择 GIF 动图')
  try {
    const reader = new GifReader(bytes)
    if (reader.numFrames() > 0) return reader
  } catch {
    // What it fails with is for programmers.
  }
  throw new FormatError(incomplete)
}

/** An indexed picture's pixels in full. */
export function paint({ width, height, palette, pixels }: IndexedPicture): Raster {
  const raster = newRaster(width, height)
  const colours = new Uint32Array(Uint8Array.from(palette.flat()).buffer)
  const target = new Uint32Array(raster.data.buffer)
  for (let at = 0; at < pixels.length; at++) target[at] = colours[pixels[at] as number] as number
  return raster
}
