import { baseName } from '@/core/file_names'
import type { ImageSize } from '@/core/pictures/image_size'
import { pictureKindOf } from '@/core/pictures/picture_kind'
import { type Box, crop, hasTransparency, type Raster } from '@/core/pictures/raster'
import { withoutMetadata } from '@/core/pictures/without_metadata'
import {
  type Encoding,
  type ImageOperation,
  type ImageTransformMode,
  imageOperations,
  type PictureType,
} from '@/domain/services/images/image_operations'
import { handOver } from '@/platform/workers/hand_over'
import { workerRunner } from '@/platform/workers/run_in_worker'
import { canvasOf, contextOf, drawnRaster, PictureMemoryError, rasterOf } from './canvas'
import { makeAnimation } from './make_animation'
import { openAnimation } from './open_animation'
import { openPicture, pixelLimit, reduction, workedSize } from './open_picture'
import { countFrames, typeOf } from './picture_type'
import { drawWatermark } from './watermark'
import { type ImageTransformResult, typeFor, writePicture } from './write_picture'

type Options = Readonly<Record<string, unknown>>

/** What is drawn over a picture and needs the browser's fonts; all other modes work on its pixels. */
const drawings = { watermark: drawWatermark }

export type PictureMode = ImageTransformMode | keyof typeof drawings

/** What the work of a mode needs to know. */
export type OptionsOf<Mode extends PictureMode> = Mode extends ImageTransformMode
  ? (typeof imageOperations)[Mode] extends ImageOperation<infer Needed>
    ? Needed
    : never
  : Mode extends keyof typeof drawings
    ? Parameters<(typeof drawings)[Mode]>[1]
    : never

export interface PicturePreview {
  readonly raster: Raster
  /** The file's picture, upright. */
  readonly full: ImageSize
  readonly type: PictureType
  readonly isTransparent: boolean
  /** How many stills it has, where the tool's work leaves it moving. */
  readonly frames?: number | undefined
  /** What the user should know of it. */
  readonly notice?: string
  /** What to go on with in place of the file. */
  readonly readable?: Blob
  /** First values for the tool's settings, measured from the picture. */
  readonly start: Options
}

/** Opens a picked picture for the page: small enough to follow every slider, unless it asks for more. */
export async function openPreview(file: Blob, mode?: PictureMode, maxPixels?: number): Promise<PicturePreview> {
  const { bitmap, full, isCut, readable } = await openPicture(file, maxPixels ? { maxPixels } : { maxSide: 1280 })
  const raster = rasterOf(bitmap)
  bitmap.close()
  const type = await typeOf(file)
  const isTransparent = type !== 'image/jpeg' && hasTransparency(raster)
  const frames = mode && operationOf(mode).moving ? (await openAnimation(file))?.count : undefined
  const notice = frames ? undefined : await noticeOf(file, isCut)
  const start = mode ? (operationOf(mode).start?.(raster) ?? {}) : {}
  return { raster, full, type, isTransparent, frames, notice, readable, start }
}

/** For lists of pictures. */
export async function openThumbnail(file: Blob) {
  const { bitmap, full, isCut, readable } = await openPicture(file, { maxSide: 160 })
  return { thumbnail: bitmap, full, notice: await noticeOf(file, isCut), readable }
}

/** The same picture in a format that every program reads, for services that know few. */
export async function openCommon(file: File): Promise<File> {
  if (pictureKindOf(new Uint8Array(await file.slice(0, 12).arrayBuffer()))) return file
  // Photos come as HEIC and AVIF; a BMP is stored without loss.
  const type = (await typeOf(file)) === 'image/png' ? 'image/png' : 'image/jpeg'
  const { bytes, extension, mimeType } = await makePicture(file, 'convert', { type, quality: 92 })
  return new File([bytes], `${baseName(file.name)}.${extension}`, { type: mimeType })
}

/** A small picture to look at, as a file: of those a page can hold many. */
export async function openStill(file: Blob): Promise<Blob> {
  const unknown = '当前图片格式无法解析，请在相册中转成 JPG 或 PNG 后重试'
  const { bitmap } = await openPicture(file, { maxSide: 1280, unknown })
  const { bytes, mimeType } = await writePicture(bitmap, 'image/jpeg', { quality: 0.85 })
  bitmap.close()
  return new Blob([bytes], { type: mimeType })
}

/** What is missing of a picture, or of an animation where only its first frame is taken. */
async function noticeOf(file: Blob, isCut = false): Promise<string | undefined> {
  if (isCut) return '图片文件不完整，画面可能有缺失'
  const onlyFirst = '动图只处理第一帧'
  if ((await typeOf(file)) !== 'image/gif') return (await countFrames(file)) > 1 ? onlyFirst : undefined
  const { GifReader } = await import('omggif')
  try {
    const frames = new GifReader(new Uint8Array(await file.arrayBuffer())).numFrames()
    return frames > 1 ? onlyFirst : undefined
  } catch {
    // The browser has shown its first frame all the same.
    return '动图文件不完整，只处理第一帧'
  }
}

/** Part of the picture at full size, for settings whose effect a small preview would hide. */
export async function openPart(file: Blob, { left, top, width, height }: Box): Promise<Raster> {
  const { bitmap } = await openPicture(file)
  const { canvas, context } = canvasOf(width, height)
  context.drawImage(bitmap, -left, -top)
  bitmap.close()
  return rasterOf(canvas)
}

/** What the preview looks like with these settings. */
export function showPreview(preview: Raster, mode: PictureMode, options: Options): ImageBitmap {
  return changed(preview, mode, options).transferToImageBitmap()
}

function changed(picture: Raster, mode: PictureMode, options: Options): OffscreenCanvas {
  const draw = drawingOf(mode)
  if (!draw) return drawnRaster(applyTo(picture, mode, options))
  const canvas = drawnRaster(picture)
  draw(contextOf(canvas), options)
  return canvas
}

/** The finished picture at full size. What runs out of memory is tried once more with fewer pixels. */
export async function makePicture(
  file: File,
  mode: PictureMode,
  options: Options,
  report?: (done: number) => void,
): Promise<ImageTransformResult> {
  try {
    return await make(file, mode, options, pixelLimit(), report)
  } catch (error) {
    const isMemory = error instanceof RangeError || error instanceof PictureMemoryError
    if (!isMemory || pixelLimit() <= 16_000_000) throw error
    return make(file, mode, options, 16_000_000, report)
  }
}

async function make(
  file: File,
  mode: PictureMode,
  options: Options,
  maxPixels: number,
  report?: (done: number) => void,
) {
  const operation = operationOf(mode)
  const { apply, size, bands, output = { type: 'same' } } = operation
  const encoded: Encoding = typeof output === 'function' ? output(options) : output
  const moving = operation.moving && (await openAnimation(file))
  const stillKind = { 'image/jpeg': 'JPG', 'image/png': 'PNG' }[encoded.type as string]
  if (moving && !stillKind) {
    const apply = (still: Raster, options: Options) =>
      drawingOf(mode) ? rasterOf(changed(still, mode, options)) : applyTo(still, mode, options)
    const write = () => makeAnimation(moving, { ...operation, apply }, options, encoded, maxPixels, report)
    return encoded.onlySmaller ? smallest(write, encoded, file, moving) : write()
  }
  const asked = size?.(options)
  const enoughFor = asked && workedSize(asked, maxPixels)
  const { bitmap, full } = await openPicture(file, { maxPixels, enoughFor })
  const stopped = moving ? `${stillKind} 不能动，只保留了第一帧` : undefined
  const notice = reduction(asked ?? full, enoughFor ?? bitmap, asked ? '尺寸' : '照片') ?? stopped

  const { type: wanted, onlySmaller, ...encoding } = encoded
  const sourceType = await typeOf(file)
  const write = async (picture: ImageBitmap | OffscreenCanvas, isTransparent: boolean) => {
    const type = wanted === 'same' ? typeFor(sourceType, picture, isTransparent) : wanted
    const written = await writePicture(picture, type, encoding, report)
    return { ...written, notice: notice ?? written.notice }
  }
  const draw = drawingOf(mode)
  if (draw) {
    const { canvas, context } = canvasOf(bitmap.width, bitmap.height)
    context.drawImage(bitmap, 0, 0)
    bitmap.close()
    draw(context, options)
    return write(canvas, sourceType !== 'image/jpeg')
  }
  if (!apply) {
    const writeAnew = () => write(bitmap, sourceType !== 'image/jpeg')
    return onlySmaller ? smallest(writeAnew, encoded, file, full) : writeAnew()
  }
  const source = rasterOf(bitmap)
  bitmap.close()
  const result = bands
    ? await inBands(source, mode, options, bands, report)
    : apply(source, { ...options, ...enoughFor })
  return write(drawnRaster(result), hasTransparency(result))
}

/** Written anew, unless the picked file is small enough as it is, or no larger than what was made of it. */
async function smallest(
  write: () => Promise<ImageTransformResult>,
  { type, maxBytes = 0 }: Encoding,
  file: Blob,
  { width, height }: ImageSize,
): Promise<ImageTransformResult> {
  const kind = pictureKindOf(new Uint8Array(await file.slice(0, 12).arrayBuffer()))
  // A kind that isn't written, such as BMP, is never kept.
  if (!kind || (type !== 'same' && type !== kind.mimeType)) return write()
  if (file.size > maxBytes) {
    const made = await write()
    if (made.bytes.length < file.size) return made
  }
  const bytes = withoutMetadata(new Uint8Array(await file.arrayBuffer()))
  return { width, height, ...kind, bytes, notice: '原图已经足够小，未再压缩' }
}

const bandsAtOnce = 4

async function inBands(
  picture: Raster,
  mode: PictureMode,
  options: Options,
  { step, margin }: { step: number; margin: number },
  report?: (done: number) => void,
): Promise<Raster> {
  const { width, height } = picture
  // Twice as many bands as workers, so that there is progress to show.
  const rows = Math.max(step, step * Math.ceil(height / step / (2 * bandsAtOnce)))
  const tops = Array.from({ length: Math.ceil(height / rows) }, (_, band) => band * rows)
  const waiting = [...tops]
  const source = { width, height, data: picture.data.slice() }
  const work = async () => {
    // A worker of this very code, for each of the bands that are worked on at once.
    const run = workerRunner(() => new Worker(self.location.href, { type: 'module' }))
    for (let top = waiting.shift(); top !== undefined; top = waiting.shift()) {
      const first = Math.max(0, top - margin)
      const last = Math.min(height, top + rows + margin)
      const band = crop(source, { left: 0, top: first, width, height: last - first })
      const { data } = (await run('applyTo', [handOver(band), mode, options])) as Raster
      const own = data.subarray(4 * width * (top - first), 4 * width * (Math.min(height, top + rows) - first))
      picture.data.set(own, 4 * width * top)
      report?.(1 - (waiting.length + 1) / (tops.length + 1))
    }
  }
  await Promise.all(Array.from({ length: bandsAtOnce }, work))
  return picture
}

/** A mode's work on pixels that are there already. */
export function applyTo(picture: Raster, mode: PictureMode, options: Options): Raster {
  return operationOf(mode).apply?.(picture, options) ?? picture
}

function operationOf(mode: PictureMode): ImageOperation<Options> {
  if (mode in drawings) return { moving: 'newColours' }
  return imageOperations[mode as ImageTransformMode] as ImageOperation<Options>
}

function drawingOf(mode: PictureMode) {
  const draw = mode in drawings ? drawings[mode as keyof typeof drawings] : undefined
  return draw as ((context: OffscreenCanvasRenderingContext2D, options: Options) => void) | undefined
}
