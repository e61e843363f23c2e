import { zipSync } from 'fflate'
import { FormatError } from '@/core/errors'
import { baseName } from '@/core/file_names'
import { crop } from '@/core/pictures/raster'
import { resample } from '@/core/pictures/resample'
import { roundCorners } from '@/domain/services/images/shapes'
import { cuts, filling, fitting } from '@/domain/services/images/tiles'
import { canvasOf, drawnRaster, rasterOf } from './canvas'
import { openPicture, pixelLimit, reduction } from './open_picture'
import { typeOf } from './picture_type'
import { extensionOf, type MadeFile, typeFor, writePicture } from './write_picture'

type Report = (done: number) => void

/** Pictures are packed already: the archive only stores them. */
function archive(files: Readonly<Record<string, Uint8Array>>): MadeFile {
  const bytes = zipSync(files, { level: 0 }) as Uint8Array<ArrayBuffer>
  return { bytes, extension: 'zip', mimeType: 'application/zip' }
}

/** A picture cut into rows and columns: 1-1.jpg, 1-2.jpg … */
export async function splitPicture(file: File, rows: number, columns: number, report?: Report): Promise<MadeFile> {
  const { bitmap, full } = await openPicture(file)
  const sourceType = await typeOf(file)
  const across = cuts(bitmap.width, columns)
  const down = cuts(bitmap.height, rows)
  const files: Record<string, Uint8Array> = {}
  for (let row = 0; row < rows; row++) {
    for (let column = 0; column < columns; column++) {
      const [left = 0, right = 0] = across.slice(column, column + 2)
      const [top = 0, bottom = 0] = down.slice(row, row + 2)
      // A picture narrower than its columns has empty ones.
      if (right === left || bottom === top) continue
      const { canvas, context } = canvasOf(right - left, bottom - top)
      context.drawImage(bitmap, -left, -top)
      const type = typeFor(sourceType, canvas, sourceType !== 'image/jpeg')
      files[`${row + 1}-${column + 1}.${extensionOf(type)}`] = (await writePicture(canvas, type)).bytes
      report?.((row * columns + column + 1) / (rows * columns))
    }
  }
  return { ...archive(files), notice: reduction(full, bitmap) }
}

const sizesInIco = [16, 32, 48]

/** The picture's middle square in several sizes, and the small ones together as a favicon. */
export async function makeIcons(file: File, sizes: readonly number[], radius: number): Promise<MadeFile> {
  const { bitmap } = await openPicture(file)
  const source = rasterOf(bitmap)
  bitmap.close()
  const square = crop(source, filling(source, { width: 1, height: 1 }))
  const icon = async (size: number) => {
    const small = resample(square, size, size)
    const own = small === square ? { ...square, data: square.data.slice() } : small
    return (await writePicture(drawnRaster(roundCorners(own, (size * radius) / 100)), 'image/png')).bytes
  }
  const files: Record<string, Uint8Array> = {}
  for (const size of sizes) files[`icon-${size}x${size}.png`] = await icon(size)
  const small = await Promise.all(sizesInIco.map(async (size) => ({ size, png: await icon(size) })))
  files['icon.ico'] = icoOf(small)
  return archive(files)
}

/** A directory of the sizes, then the PNG files themselves. */
function icoOf(icons: readonly { size: number; png: Uint8Array }[]): Uint8Array {
  const head = new DataView(new ArrayBuffer(6 + 16 * icons.length))
  head.setUint16(2, 1, true)
  head.setUint16(4, icons.length, true)
  let offset = head.byteLength
  for (const [index, { size, png }] of icons.entries()) {
    const at = 6 + 16 * index
    head.setUint8(at, size)
    head.setUint8(at + 1, size)
    head.setUint16(at + 4, 1, true)
    head.setUint16(at + 6, 32, true)
    head.setUint32(at + 8, png.length, true)
    head.setUint32(at + 12, offset, true)
    offset += png.length
  }
  const file = new Uint8Array(offset)
  file.set(new Uint8Array(head.buffer))
  let at = head.byteLength
  for (const { png } of icons) {
    file.set(png, at)
    at += png.length
  }
  return file
}

export interface WantedSize {
  readonly width: number
  readonly height: number
}

/** One picture in several sizes: cut to fill each, or whole on a ground. */
export async function makeSizes(
  file: File,
  sizes: readonly WantedSize[],
  { fill, ground }: { fill: boolean; ground: string },
  report?: Report,
): Promise<MadeFile> {
  // Phones leave larger ones empty, or close the page.
  if (sizes.some(({ width, height }) => width * height > pixelLimit())) {
    throw new FormatError('输出尺寸过大，请减小宽高')
  }
  const { bitmap } = await openPicture(file)
  const source = rasterOf(bitmap)
  bitmap.close()
  const sourceType = await typeOf(file)
  const name = baseName(file.name)
  const files: Record<string, Uint8Array> = {}
  for (const [index, size] of sizes.entries()) {
    const { canvas, context } = canvasOf(size.width, size.height)
    if (fill) {
      context.drawImage(drawnRaster(resample(crop(source, filling(source, size)), size.width, size.height)), 0, 0)
    } else {
      const place = fitting(source, size)
      context.fillStyle = ground
      context.fillRect(0, 0, size.width, size.height)
      context.drawImage(drawnRaster(resample(source, place.width, place.height)), place.left, place.top)
    }
    const type = typeFor(sourceType, canvas, fill && sourceType !== 'image/jpeg')
    files[`${name}-${size.width}x${size.height}.${extensionOf(type)}`] = (await writePicture(canvas, type)).bytes
    report?.((index + 1) / sizes.length)
  }
  return archive(files)
}
