import { FormatError } from '@/core/errors'
import { readImageSize } from '@/core/pictures/image_size'

export interface CompatibleImageFile {
  readonly name: string
  readonly bytes: Uint8Array<ArrayBuffer>
}

const maxBytes = 80 * 1024 * 1024
const maxSide = 8192
const maxPixels = 32 * 1024 * 1024

/** A chosen picture's bytes, when the app can work with them. Too large ones are refused before they are decoded. */
export async function readCompatibleImageFile(file: File): Promise<CompatibleImageFile> {
  if (file.size === 0) throw new FormatError('没有读取到图片内容，请重新选择')
  if (file.size > maxBytes) throw new FormatError('图片超过 80MB，请先压缩后再选择')
  const bytes = new Uint8Array(await file.arrayBuffer())
  const { width, height } = readImageSize(bytes) ?? { width: Infinity, height: Infinity }
  if (width > maxSide || height > maxSide || width * height > maxPixels) {
    throw new FormatError('当前图片格式无法解析，请在相册中转成 JPG 或 PNG 后重试')
  }
  return { name: file.name, bytes }
}
