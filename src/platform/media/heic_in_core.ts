import { FormatError } from '@/core/errors'
import type { HeicPhoto } from '@/core/pictures/heic_photo'
import type { ImageSize } from '@/core/pictures/image_size'
import { drawnRaster } from '@/platform/images/canvas'
import { writePicture } from '@/platform/images/write_picture'
import { AndroidFfmpegException, AndroidFfmpegRunner } from './ffmpeg_runner'
import { openCore } from './open_core'

/** Puts a photo's tiles together, as large as wanted. Its colours stay as they are stored. */
export async function heicInCore(
  code: WebAssembly.Module,
  { film, columns, rows, seen }: HeicPhoto,
  wanted: ImageSize,
): Promise<Uint8Array<ArrayBuffer>> {
  const runner = new AndroidFfmpegRunner(await openCore(code))
  runner.write('/tiles.hevc', film)
  const filters = `tile=${columns}x${rows},crop=${seen.width}:${seen.height}:${seen.left}:${seen.top}:exact=1,scale=${wanted.width}:${wanted.height}`
  const output = ['-frames:v', '1', '-pix_fmt', 'rgba', '-f', 'rawvideo', '/photo.rgba']
  // Several threads are one too many for the core.
  try {
    runner.execute(['-threads', '1', '-f', 'hevc', '-i', '/tiles.hevc', '-vf', filters, ...output])
  } catch (error) {
    throw error instanceof AndroidFfmpegException ? new FormatError('图片读不出来，文件可能已损坏，请换一张') : error
  }
  const data = new Uint8ClampedArray(runner.read('/photo.rgba').buffer)
  return (await writePicture(drawnRaster({ ...wanted, data }), 'image/jpeg', { quality: 0.95 })).bytes
}
