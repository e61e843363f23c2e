import { zipSync } from 'fflate'
import { type Animation, type GifFrame, paint, readGif, requireRoom, writeGif } from '@/core/pictures/gif_file'
import { quantize } from '@/core/pictures/quantize'
import { fitting } from '@/domain/services/images/tiles'
import { canvasOf, drawnRaster, rasterOf } from './canvas'
import { openPicture } from './open_picture'
import type { MadeFile } from './write_picture'
import { writePicture } from './write_picture'

type Report = (done: number) => void

export interface OpenedGif extends Animation {
  /** A small picture of each frame. */
  readonly thumbnails: readonly ImageBitmap[]
}

const thumbnailSide = 160

export async function openGif(file: Blob): Promise<OpenedGif> {
  const animation = readGif(new Uint8Array(await file.arrayBuffer()))
  const thumbnails: ImageBitmap[] = []
  for (const frame of animation.frames) {
    const scale = Math.min(1, thumbnailSide / Math.max(frame.width, frame.height))
    const small = { resizeWidth: Math.max(1, Math.round(frame.width * scale)), resizeQuality: 'medium' } as const
    thumbnails.push(await createImageBitmap(drawnRaster(paint(frame)), small))
  }
  return { ...animation, thumbnails }
}

export function saveGif(frames: readonly GifFrame[], loop?: number, report?: Report): MadeFile {
  return { bytes: writeGif(frames, { loop, report }), extension: 'gif', mimeType: 'image/gif' }
}

/** Pictures one after the other, in the shape of the first; the others stand whole on white. */
export async function animatePictures(
  files: readonly File[],
  { width, delay }: { width: number; delay: number },
  report?: Report,
): Promise<MadeFile> {
  const frames: GifFrame[] = []
  let height = 0
  for (const [index, file] of files.entries()) {
    // Twice as many pixels as are needed keep edges smooth.
    const { bitmap, full } = await openPicture(file, { maxSide: 4 * width })
    if (index === 0) {
      height = Math.max(1, Math.round((full.height * width) / full.width))
      requireRoom(width * height * files.length)
    }
    const { canvas, context } = canvasOf(width, height)
    context.fillStyle = '#fff'
    context.fillRect(0, 0, width, height)
    context.imageSmoothingQuality = 'high'
    const place = fitting(bitmap, { width, height })
    context.drawImage(bitmap, place.left, place.top, place.width, place.height)
    bitmap.close()
    frames.push({ ...quantize(rasterOf(canvas)), delay })
    report?.((index + 1) / files.length)
  }
  return saveGif(frames, 0)
}

/** Frames as complete pictures: one alone, several in an archive. */
export async function saveFrames(
  frames: readonly GifFrame[],
  numbers: readonly number[],
  report?: Report,
): Promise<MadeFile> {
  const files: Record<string, Uint8Array> = {}
  for (const [index, frame] of frames.entries()) {
    const { bytes } = await writePicture(drawnRaster(paint(frame)), 'image/png')
    if (frames.length === 1) return { bytes, extension: 'png', mimeType: 'image/png' }
    files[`frame-${String(numbers[index]).padStart(3, '0')}.png`] = bytes
    report?.((index + 1) / frames.length)
  }
  const bytes = zipSync(files, { level: 0 }) as Uint8Array<ArrayBuffer>
  return { bytes, extension: 'zip', mimeType: 'application/zip' }
}
