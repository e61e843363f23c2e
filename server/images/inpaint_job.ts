import sharp from 'sharp'
import { FormatError } from '@/core/errors'
import { fillMarks } from '@/core/pictures/fill_marks'
import type { Raster } from '@/core/pictures/raster'

/** Fills what is white in the mask with what fits in there. Picture and mask are files; so is the result, a JPEG. */
export async function inpaint(picture: Uint8Array, mask: Uint8Array): Promise<Uint8Array<ArrayBuffer>> {
  const source = await pixelsOf(picture)
  const marks = await pixelsOf(mask)
  if (marks.width !== source.width || marks.height !== source.height) throw new FormatError('标记和图片的大小不一致')
  const marked = Uint8Array.from({ length: marks.width * marks.height }, (_, at) =>
    (marks.data[4 * at] as number) < 128 ? 0 : 1,
  )
  const { data, width, height } = fillMarks(source, marked)
  const filled = sharp(data, { raw: { width, height, channels: 4 } })
  return new Uint8Array(await filled.jpeg({ quality: 95, chromaSubsampling: '4:4:4' }).toBuffer())
}

async function pixelsOf(file: Uint8Array): Promise<Raster> {
  const decoded = sharp(file).toColourspace('srgb').ensureAlpha().raw()
  const { data, info } = await decoded.toBuffer({ resolveWithObject: true }).catch(() => {
    throw new FormatError('上传内容不是有效图片，请重新选择')
  })
  return { width: info.width, height: info.height, data: Uint8ClampedArray.from(data) }
}
