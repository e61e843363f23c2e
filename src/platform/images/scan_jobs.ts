import type { ImageSize } from '@/core/pictures/image_size'
import { writeJpeg } from '@/core/pictures/jpeg_file'
import type { Raster } from '@/core/pictures/raster'
import { detectPaper, type ScanDetectResult } from '@/domain/services/scanning/detect_paper'
import { jpegHeaderOf } from '@/domain/services/scanning/pdf_images'
import { renderScan, type ScanOptions } from '@/domain/services/scanning/render_scan'
import { isGrey } from '@/domain/services/scanning/scan_filters'
import type { ReadablePhoto } from '@/domain/services/scanning/straighten'
import { canvasOf, drawnRaster } from './canvas'
import { openPicture } from './open_picture'

export interface ScanPhoto extends ScanDetectResult {
  /** Small enough for the screen, upright. */
  readonly picture: ImageBitmap
  readonly full: ImageSize
  /** What to go on with in place of the file. */
  readonly readable?: Blob | undefined
}

export interface ScanRenderResult extends ImageSize {
  readonly jpeg: Blob
  /** The page as it is shown. */
  readonly picture: Raster
}

const sentences = {
  unknown: '无法识别该图片格式，请选择 JPG、PNG 或 WebP 照片',
  damaged: '照片解析失败，请重新选择一张图片',
}

/** A finished page has at most 5 megapixels: more of a photo than this wouldn't be seen in it. */
const maxPixels = 16_000_000

/** Opens a photo of a document and proposes where its sheet lies. */
export async function openScanPhoto(file: Blob): Promise<ScanPhoto> {
  const { bitmap: picture, full, readable } = await openPicture(file, { maxSide: 1440, ...sentences })
  return { picture, full, readable, ...detectPaper(smallRaster(picture), full) }
}

/** As small as finding a sheet needs it. */
function smallRaster(picture: ImageBitmap): Raster {
  const scale = Math.min(1, 480 / Math.max(picture.width, picture.height))
  const { canvas, context } = canvasOf(Math.round(picture.width * scale), Math.round(picture.height * scale))
  context.imageSmoothingQuality = 'high'
  context.drawImage(picture, 0, 0, canvas.width, canvas.height)
  return context.getImageData(0, 0, canvas.width, canvas.height) as Raster
}

interface Sheet {
  readonly photo: ReadablePhoto
  readonly close: () => void
}

/** Opens a photo to cut a sheet out of it. */
export async function openSheet(file: Blob, texts: { unknown: string; damaged: string }): Promise<Sheet> {
  const { bitmap } = await openPicture(file, { maxPixels, ...texts })
  const { width, height } = bitmap
  const photo: ReadablePhoto = {
    width,
    height,
    focalLength: await focalLengthOf(file),
    read(part) {
      const { context } = canvasOf(part.width, part.height)
      context.drawImage(bitmap, -part.left, -part.top)
      return context.getImageData(0, 0, part.width, part.height) as Raster
    },
  }
  return { photo, close: () => bitmap.close() }
}

/** Of the film that focal lengths are compared by, from corner to corner. */
const filmMillimetres = 43.27

async function focalLengthOf(file: Blob): Promise<number | undefined> {
  const { width = 1, height = 1, filmLength } = (await jpegHeaderOf(file.slice(0, 256 * 1024))) ?? {}
  return filmLength ? ((filmLength / filmMillimetres) * Math.hypot(width, height)) / Math.max(width, height) : undefined
}

export async function makeScan(file: Blob, options: ScanOptions): Promise<ScanRenderResult> {
  const { photo, close } = await openSheet(file, sentences)
  const page = renderScan(photo, options)
  close()
  const jpeg = await (isGrey(options.filter)
    ? drawnRaster(page).convertToBlob({ type: 'image/jpeg', quality: quality / 100 })
    : // With all colour detail: browsers halve it, which blurs red stamps and coloured writing.
      new Blob([writeJpeg(page, quality)], { type: 'image/jpeg' }))
  return { width: page.width, height: page.height, jpeg, picture: page }
}

const quality = 92
