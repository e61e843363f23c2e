import { FormatError } from '@/core/errors'
import { type GifFrame, writeGif } from '@/core/pictures/gif_file'
import { quantize } from '@/core/pictures/quantize'
import type { Raster } from '@/core/pictures/raster'
import { resample } from '@/core/pictures/resample'
import type { VideoDimensions } from './video_geometry_tools'

export interface VideoGifRequest {
  readonly frameCount: number
  readonly fps: number
  readonly width: number
}

export interface VideoGifPlan extends VideoDimensions {
  /** Of each frame, in hundredths of a second. */
  readonly delay: number
}

const longestSide = 800
const mostPixels = 15_360_000

/** Frames are never enlarged, and keep their shape. */
export function plan({ frameCount, fps, width }: VideoGifRequest, source: VideoDimensions): VideoGifPlan {
  if (!(frameCount >= 2 && frameCount <= 24)) throw new FormatError('GIF 需要 2 到 24 帧画面')
  if (!(fps >= 2 && fps <= 15)) throw new FormatError('帧率必须在 2 到 15 FPS 之间')
  if (!(width >= 160 && width <= longestSide)) throw new FormatError('输出宽度必须在 160 到 800 像素之间')
  const scale = Math.min(1, width / source.width, longestSide / source.height)
  const side = (length: number) => Math.max(1, Math.round(length * scale))
  const size = { width: side(source.width), height: side(source.height) }
  if (size.width * size.height * frameCount > mostPixels) {
    throw new FormatError('GIF 画面总量过大，请降低宽度或帧数')
  }
  return { ...size, delay: Math.min(50, Math.max(2, Math.round(100 / fps))) }
}

/** As many frames as show that much of a clip at its own speed; of a long part fewer a second. */
export function planAtOwnSpeed(
  seconds: number,
  wanted: Omit<VideoGifRequest, 'frameCount'>,
  source: VideoDimensions,
): VideoGifPlan & { readonly frameCount: number } {
  const { width, height, delay } = plan({ ...wanted, frameCount: 2 }, source)
  const most = Math.floor(mostPixels / (width * height))
  const slower = Math.max(delay, Math.ceil((100 * seconds) / most))
  return { width, height, delay: slower, frameCount: Math.max(2, Math.round((100 * seconds) / slower)) }
}

/** An animation that repeats for ever. Takes a while: for a worker. */
export async function create(
  frames: Iterable<Raster> | AsyncIterable<Raster>,
  { width, height, delay }: VideoGifPlan,
): Promise<Uint8Array<ArrayBuffer>> {
  const drawn: GifFrame[] = []
  for await (const frame of frames) drawn.push({ ...quantize(resample(frame, width, height)), delay })
  return writeGif(drawn, { loop: 0 })
}
