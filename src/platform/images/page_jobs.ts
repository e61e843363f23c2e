import type { ImageSize } from '@/core/pictures/image_size'
import { withoutMetadata } from '@/core/pictures/without_metadata'
import { jpegHeaderOf, type PdfPage } from '@/domain/services/scanning/pdf_images'
import { fullFrame, isConvex, type ScanQuad } from '@/domain/services/scanning/scan_quad'
import { inPixels, measure, pageSize, straighten } from '@/domain/services/scanning/straighten'
import { canvasOf, drawnRaster } from './canvas'
import { openPicture } from './open_picture'
import { openScanPhoto, openSheet } from './scan_jobs'

/** A page of a PDF, ready to be written. */
export interface PageImage extends PdfPage {
  readonly thumbnail: ImageBitmap
}

const longest = 2200

/** Turns a picked picture upright, lays it on white and makes it no larger than a page needs. */
export async function makePage(file: Blob): Promise<PageImage> {
  const { bitmap } = await openPicture(file, { maxSide: longest })
  // A second encoding would cost time and sharpness.
  const header = await jpegHeaderOf(file)
  const fits = header?.components === 3 && header.orientation === 1 && Math.max(header.width, header.height) <= longest
  if (!fits) return pageOf(bitmap, await writeJpeg(bitmap))
  // Whoever gets the PDF need not learn where and when the photo was taken.
  const bytes = withoutMetadata(new Uint8Array(await file.arrayBuffer()))
  return pageOf(bitmap, new Blob([bytes], { type: 'image/jpeg' }))
}

/** Pulls the sheet within the corners straight. Crossed ones enclose none: the page shows the whole photo. */
export async function straightenShot(file: Blob, quad: ScanQuad): Promise<PageImage> {
  const { photo, close } = await openSheet(file, unreadable)
  const corners = inPixels(isConvex(quad) ? quad : fullFrame(0), photo)
  const page = straighten(photo, corners, pageSize(measure(corners, photo), { longest, least: 64 }))
  close()
  const canvas = drawnRaster(page)
  return pageOf(canvas, await writeJpeg(canvas))
}

/** The page that a photo shows, as far as it can be found. */
export async function makeFoundPage(file: Blob): Promise<PageImage> {
  const { quad, isWhole, readable = file } = await openScanPhoto(file)
  return isWhole ? makePage(readable) : straightenShot(readable, quad)
}

const unreadable = { unknown: '照片无法解析', damaged: '照片无法解析' }

/** For lists and grids of pictures. */
export async function openThumbnail(file: Blob): Promise<ImageBitmap> {
  return (await openPicture(file, { maxSide: thumbnailSide })).bitmap
}

const thumbnailSide = 240

function pageOf(picture: ImageBitmap | OffscreenCanvas, jpeg: Blob): PageImage {
  const { width, height } = picture
  const scale = Math.min(1, thumbnailSide / Math.max(width, height))
  const small = drawn(picture, { width: Math.ceil(width * scale), height: Math.ceil(height * scale) })
  return { jpeg, width, height, thumbnail: small.transferToImageBitmap() }
}

function writeJpeg(picture: ImageBitmap | OffscreenCanvas): Promise<Blob> {
  return drawn(picture, picture).convertToBlob({ type: 'image/jpeg', quality: 0.85 })
}

function drawn(picture: ImageBitmap | OffscreenCanvas, { width, height }: ImageSize): OffscreenCanvas {
  const { canvas, context } = canvasOf(width, height)
  context.fillStyle = '#fff'
  context.fillRect(0, 0, width, height)
  context.imageSmoothingQuality = 'high'
  context.drawImage(picture, 0, 0, width, height)
  return canvas
}
