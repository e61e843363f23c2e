import { FormatError } from '@/core/errors'
import { type ImageSize, readImageSize } from '@/core/pictures/image_size'
import { findPicturePart } from '@/core/pictures/picture_parts'
import { canvasOf, toBeRead } from './canvas'
import { heicAsJpeg } from './heic_file'
import { lyingWebp } from './lying_webp'
import { withUsualColours } from './screen_colours'

export interface OpenedPicture {
  /** Upright, and smaller than the file's picture where that was asked for or needed. */
  readonly bitmap: ImageBitmap
  /** The file's picture, upright. */
  readonly full: ImageSize
  /** The file ends before its picture does: what is missing is grey. */
  readonly isCut?: true
  /** The same picture as a JPEG, where the browser doesn't read the file itself: reading it again would take seconds. */
  readonly readable?: Blob
}

const maxBytes = 100 * 1024 * 1024
const mostPixelsEver = 100_000_000

/** The largest picture that is worked on whole. iPhones refuse canvases over 16,777,216 pixels. */
export function pixelLimit(): number {
  const { deviceMemory = 0 } = navigator as { deviceMemory?: number }
  return deviceMemory >= 8 ? 50_000_000 : 16_000_000
}

/** The size in which a picture is worked on. */
export function workedSize({ width, height }: ImageSize, maxPixels = pixelLimit()): ImageSize {
  const scale = Math.min(1, Math.sqrt(maxPixels / (width * height)))
  return { width: Math.round(width * scale), height: Math.round(height * scale) }
}

/** What the user reads when fewer pixels were worked on than there are. */
export function reduction(all: ImageSize, worked: ImageSize, what = '照片'): string | undefined {
  if (worked.width * worked.height >= all.width * all.height) return undefined
  return `${what} ${all.width} × ${all.height} 较大，已按 ${worked.width} × ${worked.height} 处理`
}

interface Bounds {
  readonly maxSide?: number
  readonly maxPixels?: number
  /** What will be made of it: twice as many pixels a side are enough. */
  readonly enoughFor?: ImageSize
  /** What the user reads when the file is of a format that this browser doesn't read, and when it is damaged. */
  readonly unknown?: string
  readonly damaged?: string
}

/**
 * Decodes a picked picture, with its long side at most `maxSide`. Pictures over the pixel limit are reduced to it, as far
 * as the browser can do that while it decodes: a photo of 200 megapixels would take a gigabyte otherwise.
 */
export async function openPicture(file: Blob, bounds: Bounds = {}): Promise<OpenedPicture> {
  if (file.size > maxBytes) throw new FormatError('图片文件不能超过 100 MB')
  const lying = await lyingWebp(file)
  if (!lying) return openStored(await withUsualColours(file), bounds)
  const { enoughFor } = bounds
  const { bitmap, full } = await openStored(lying.stored, {
    ...bounds,
    enoughFor: enoughFor && lying.sidesOf(enoughFor),
  })
  return { bitmap: lying.turn(bitmap), full: lying.sidesOf(full) }
}

async function openStored(file: Blob, bounds: Bounds): Promise<OpenedPicture> {
  const {
    maxSide = Number.POSITIVE_INFINITY,
    maxPixels = pixelLimit(),
    enoughFor,
    unknown = '无法识别该图片格式，请选择 JPG、PNG、WebP、GIF 或 BMP 图片',
    damaged = '图片读不出来，文件可能已损坏，请换一张',
  } = bounds
  const stored = await sizeOf(file).catch(() => {
    throw new FormatError(damaged)
  })
  if (!stored || stored.width < 1 || stored.height < 1) throw new FormatError(unknown)

  const pixels = stored.width * stored.height
  const [width, height] = stored.isTurned ? [stored.height, stored.width] : [stored.width, stored.height]
  const enough = enoughFor ? 2 * Math.max(enoughFor.width / width, enoughFor.height / height) : 1
  const scale = Math.min(1, enough, maxSide / Math.max(width, height), Math.sqrt(maxPixels / pixels))
  try {
    const bitmap = scale === 1 ? await createImageBitmap(file) : await decodeSmall(file, stored, scale)
    // Where other browsers refuse such a file, WebKit hands out an empty picture.
    if ((await isCut(file)) && isEmpty(bitmap)) throw new Error('nothing was decoded')
    return { bitmap, full: upright(stored, bitmap) }
  } catch (error) {
    if (error instanceof FormatError) throw error
    const still = await withoutAnimation(file)
    if (still) return openStored(still, bounds)
    const ended = await withItsEnd(file)
    if (ended) return { ...(await openStored(ended, bounds)), isCut: true }
    if (await isAlwaysRead(file)) throw new FormatError(damaged)
    const photo = await heicAsJpeg(file, (size) => workedSize(size, maxPixels))
    if (!photo) throw new FormatError(unknown)
    const { bitmap } = await openStored(photo.jpeg, bounds)
    return { bitmap, full: upright(photo.size, bitmap), readable: photo.jpeg }
  }
}

/** Browsers refuse a PNG whose further pictures are described wrongly. Without the word that there are any, they read its first. */
async function withoutAnimation(file: Blob): Promise<Blob | undefined> {
  const bytes = new Uint8Array(await file.arrayBuffer())
  const part = bytes[0] === 0x89 && findPicturePart(bytes, 'acTL')
  return part ? new Blob([file.slice(0, part.at), file.slice(part.end)]) : undefined
}

/** Whether the file seems to have stopped arriving on its way to the phone. Some programs write more behind its end. */
async function isCut(file: Blob): Promise<boolean> {
  const ends = new DataView(await new Blob([file.slice(0, 8), file.slice(-8)]).arrayBuffer())
  const [kind, size] = [ends.getUint32(0), ends.getUint32(4, true)]
  if (kind === 0x89504e47) return ends.getUint32(8) !== 0x49454e44
  if (kind === 0x52494646) return file.size < size + 8
  return kind >>> 16 === 0xffd8 && ends.getUint16(14) !== 0xffd9
}

/** Looks at one strip after another: phones have no room for a large photo once more, and nearly all show something at once. */
function isEmpty(bitmap: ImageBitmap): boolean {
  const { canvas, context } = canvasOf(bitmap.width, 64, toBeRead)
  for (let top = 0; top < bitmap.height; top += canvas.height) {
    context.drawImage(bitmap, 0, -top)
    if (context.getImageData(0, 0, canvas.width, canvas.height).data.some(Boolean)) return false
  }
  return true
}

/** Browsers refuse a JPEG that is cut. With the mark of its end they show what is there. */
async function withItsEnd(file: Blob): Promise<Blob | undefined> {
  const isJpeg = new Uint8Array(await file.slice(0, 1).arrayBuffer())[0] === 0xff
  return isJpeg && (await isCut(file)) ? new Blob([file, Uint8Array.of(0xff, 0xd9)]) : undefined
}

/** Browsers differ in whether they read HEIC and AVIF. */
async function isAlwaysRead(file: Blob): Promise<boolean> {
  return (await file.slice(4, 8).text()) !== 'ftyp'
}

/** The header may stand behind a long preview that the camera has stored in the file. */
async function sizeOf(file: Blob): Promise<ReturnType<typeof readImageSize>> {
  const read = async (part: Blob) => readImageSize(new Uint8Array(await part.arrayBuffer()))
  return (await read(file.slice(0, 256 * 1024))) ?? (await read(file))
}

/** A photo taken upright is stored lying on its side. */
function upright(stored: ImageSize, bitmap: ImageBitmap): ImageSize {
  const isTurned = bitmap.width > bitmap.height !== stored.width > stored.height && bitmap.width !== bitmap.height
  return isTurned ? { width: stored.height, height: stored.width } : stored
}

async function decodeSmall(file: Blob, stored: ImageSize, scale: number): Promise<ImageBitmap> {
  const small = await decodeEighths(file, stored, scale)
  if (small) return small
  if (stored.width * stored.height > mostPixelsEver) throw new FormatError('图片总像素不能超过 1 亿')
  const options = { resizeQuality: 'medium' } as const
  const reduced = (side: number) => Math.max(1, Math.round(side * scale))
  // One side alone keeps the shape, whichever way the photo is turned.
  const bitmap = await createImageBitmap(file, { ...options, resizeWidth: reduced(stored.width) })
  const isTurned = bitmap.width > bitmap.height !== stored.width > stored.height
  if (!isTurned || bitmap.width * bitmap.height <= stored.width * stored.height * scale * scale * 1.01) return bitmap
  bitmap.close()
  return createImageBitmap(file, { ...options, resizeWidth: reduced(stored.height) })
}

/** What `ImageDecoder` gives is a picture of a film, which can't be longer. Long screenshots are. */
const longestFrame = 32_767

/** A JPEG can be decoded at an eighth, two eighths … of its size, which takes a fraction of the time and memory. */
async function decodeEighths(file: Blob, stored: ImageSize, scale: number): Promise<ImageBitmap | undefined> {
  // Before that the browser doesn't turn such a picture upright.
  const canTurn = 'ImageDecoder' in globalThis && 'rotation' in VideoFrame.prototype
  const head = new Uint8Array(await file.slice(0, 2).arrayBuffer())
  if (!canTurn || head[0] !== 0xff || head[1] !== 0xd8) return undefined
  const eighths = Math.min(8, Math.ceil(scale * 8 - 1e-6))
  if ((Math.max(stored.width, stored.height) * eighths) / 8 > longestFrame) return undefined
  const decoder = new ImageDecoder({
    type: 'image/jpeg',
    data: file.stream(),
    desiredWidth: Math.ceil((stored.width * eighths) / 8),
    desiredHeight: Math.ceil((stored.height * eighths) / 8),
  })
  try {
    const { image } = await decoder.decode()
    const turned = ((image as VideoFrame & { rotation: number }).rotation / 90) % 2 === 1
    const [width, height] = turned ? [stored.height, stored.width] : [stored.width, stored.height]
    const { canvas, context } = canvasOf(
      Math.max(1, Math.round(width * scale)),
      Math.max(1, Math.round(height * scale)),
    )
    context.imageSmoothingQuality = 'high'
    context.drawImage(image, 0, 0, canvas.width, canvas.height)
    image.close()
    return canvas.transferToImageBitmap()
  } finally {
    decoder.close()
  }
}
