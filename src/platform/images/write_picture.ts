import { FormatError, UnsupportedError } from '@/core/errors'
import { byteSizeText } from '@/core/number_text'
import type { ImageSize } from '@/core/pictures/image_size'
import { quantize } from '@/core/pictures/quantize'
import { hasTransparency, type Raster } from '@/core/pictures/raster'
import type { Encoding, PictureType } from '@/domain/services/images/image_operations'
import { canvasOf, rasterOf, toBeRead } from './canvas'
import { browserWritesWebP, writeWebP } from './write_webp'

/** What was made of a picture, ready to be saved. */
export interface MadeFile {
  readonly bytes: Uint8Array<ArrayBuffer>
  readonly extension: string
  readonly mimeType: string
  readonly width?: number
  readonly height?: number
  /** What the user should know of it. */
  readonly notice?: string
}

/** A finished picture. */
export interface ImageTransformResult extends MadeFile {
  readonly width: number
  readonly height: number
}

const extensions: Readonly<Record<PictureType, string>> = {
  'image/jpeg': 'jpg',
  'image/png': 'png',
  'image/webp': 'webp',
  'image/gif': 'gif',
}

export function extensionOf(type: PictureType): string {
  return extensions[type]
}

/** Above these sides browsers cut pictures off or give an empty file, without an error. */
const longestSides: Partial<Record<PictureType, number>> = { 'image/webp': 16_383, 'image/jpeg': 65_500 }

/** The type that "same" stands for: one that has room for the picture and keeps transparent parts. */
export function typeFor(sourceType: PictureType, { width, height }: ImageSize, isTransparent: boolean): PictureType {
  if (sourceType === 'image/jpeg' && !isTransparent) return 'image/jpeg'
  return sourceType === 'image/webp' && Math.max(width, height) <= 16_383 ? 'image/webp' : 'image/png'
}

type Report = (done: number) => void

/** `report` hears how far long work is. */
export async function writePicture(
  picture: ImageBitmap | OffscreenCanvas,
  type: PictureType,
  { quality = 0.92, maxBytes, ground = '#ffffff', fewColours = false }: Omit<Encoding, 'type' | 'onlySmaller'> = {},
  report?: Report,
): Promise<ImageTransformResult> {
  if (Math.max(picture.width, picture.height) > (longestSides[type] ?? Number.POSITIVE_INFINITY)) {
    throw new UnsupportedError(`图片的边长超过 ${longestSides[type]} 像素，请改用 PNG 格式或先缩小尺寸`)
  }
  if (type === 'image/gif') return writeGifPicture(rasterOf(picture))
  if (type === 'image/png' && fewColours) {
    const made = await writePalette(rasterOf(picture), report)
    if (maxBytes === undefined || made.bytes.length <= maxBytes) return made
    throw new FormatError(`这张 PNG 最小只能压到 ${byteSizeText(made.bytes.length)}，请把格式改为 JPG 或 WebP`)
  }
  // Transparent parts of a JPEG would turn black.
  const write: Write = (...how) => encode(picture, type, type === 'image/jpeg' ? ground : undefined, ...how)
  const { blob, width, height } = await (maxBytes
    ? fitted(write, picture, maxBytes, report)
    : write(quality, picture.width, picture.height))
  const bytes = new Uint8Array(await blob.arrayBuffer())
  const notice = shrinking(picture, { width, height })
  return { bytes, width, height, extension: extensions[type], mimeType: type, notice }
}

/** What the user reads when only a smaller picture fits into the wanted file. */
export function shrinking(wanted: ImageSize, { width, height }: ImageSize): string | undefined {
  return width < wanted.width || height < wanted.height ? `尺寸已缩小到 ${width} × ${height}` : undefined
}

interface Encoded {
  readonly blob: Blob
  readonly width: number
  readonly height: number
}

type Write = (quality: number, width: number, height: number) => Promise<Encoded>

async function encode(
  picture: ImageBitmap | OffscreenCanvas,
  type: PictureType,
  ground: string | undefined,
  quality: number,
  width: number,
  height: number,
): Promise<Encoded> {
  const isOurs = type === 'image/webp' && !(await browserWritesWebP())
  const { canvas, context } = canvasOf(width, height, isOurs ? toBeRead : undefined)
  if (ground) {
    context.fillStyle = ground
    context.fillRect(0, 0, width, height)
  }
  context.imageSmoothingQuality = 'high'
  context.drawImage(picture, 0, 0, width, height)
  const blob = isOurs
    ? await writeWebP(context.getImageData(0, 0, width, height), quality)
    : await canvas.convertToBlob({ type, quality })
  return { blob, width, height }
}

const lowestQuality = 10
const highestQuality = 95

/** The best quality that fits; where even the lowest is too large, the picture gets smaller. */
export async function fitted(
  write: Write,
  picture: ImageSize,
  maxBytes: number,
  report?: Report,
  mostTries = 6,
): Promise<Encoded> {
  let { width, height } = picture
  for (;;) {
    const smallest = await write(lowestQuality / 100, width, height)
    if (smallest.blob.size <= maxBytes) {
      let best = smallest
      let [low, high] = [lowestQuality, highestQuality]
      for (let tries = 0; tries < mostTries && low < high; tries++) {
        report?.((tries + 1) / (mostTries + 1))
        const middle = Math.ceil((low + high) / 2)
        const tried = await write(middle / 100, width, height)
        if (tried.blob.size <= maxBytes) [best, low] = [tried, middle]
        else high = middle - 1
      }
      return best
    }
    if (width === 1 && height === 1) return smallest
    const scale = Math.sqrt(maxBytes / smallest.blob.size) * 0.95
    width = Math.max(1, Math.round(width * scale))
    height = Math.max(1, Math.round(height * scale))
  }
}

async function writePalette(raster: Raster, report?: Report): Promise<ImageTransformResult> {
  const { encode: encodePng } = await import('fast-png')
  const { palette, pixels, width, height } = quantize(raster, report)
  const transparent = hasTransparency(raster)
  // The file lists the alphas of its first colours only, without gaps.
  const order = palette.map((_, place) => place).sort((one, other) => alphaOf(palette[one]) - alphaOf(palette[other]))
  const places = new Uint8Array(256)
  for (const [place, old] of order.entries()) places[old] = place
  const bytes = encodePng({
    width,
    height,
    data: pixels.map((place) => places[place] as number),
    depth: 8,
    channels: 1,
    palette: order.map((place) => (palette[place] ?? []).slice(0, transparent ? 4 : 3)),
  })
  return { bytes: bytes as Uint8Array<ArrayBuffer>, width, height, extension: 'png', mimeType: 'image/png' }
}

function alphaOf(colour: readonly number[] | undefined): number {
  return colour?.[3] ?? 255
}

async function writeGifPicture(raster: Raster): Promise<ImageTransformResult> {
  const { writeGif } = await import('@/core/pictures/gif_file')
  const { width, height } = raster
  const bytes = writeGif([{ ...quantize(withoutHalfTransparency(raster)), delay: 0 }])
  return { bytes, width, height, extension: 'gif', mimeType: 'image/gif' }
}

/** A GIF's pixels are there or not; all that aren't share one colour. */
function withoutHalfTransparency(raster: Raster): Raster {
  const { data } = raster
  for (let at = 0; at < data.length; at += 4) {
    if ((data[at + 3] as number) < 128) data.fill(0, at, at + 4)
    else data[at + 3] = 255
  }
  return raster
}
