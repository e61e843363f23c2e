import { frameCount } from '@/core/pictures/frame_count'
import type { PictureType } from '@/domain/services/images/image_operations'

/**
 * The type in which tools write what they made of a picture. By the first bytes: names and the types that browsers make of
 * them are often wrong. Of those that browsers only read, HEIC photos give way to JPEG, which every form takes, and AVIF,
 * which can be transparent, to WebP.
 */
export async function typeOf(file: Blob): Promise<PictureType> {
  const head = new Uint8Array(await file.slice(0, 12).arrayBuffer())
  const text = String.fromCharCode(...head)
  if (head[0] === 0xff && head[1] === 0xd8) return 'image/jpeg'
  if (text.startsWith('GIF8')) return 'image/gif'
  if (/^.{4}ftyp(?!avi)/s.test(text)) return 'image/jpeg'
  return /^(RIFF.{4}WEBP|.{4}ftyp)/s.test(text) ? 'image/webp' : 'image/png'
}

/** One, unless it is an animation. */
export async function countFrames(file: Blob): Promise<number> {
  const type = await typeOf(file)
  if (type === 'image/jpeg') return 1
  const bytes = new Uint8Array(await file.arrayBuffer())
  if (type !== 'image/gif') return frameCount(bytes)
  const { GifReader } = await import('omggif')
  try {
    return new GifReader(bytes).numFrames()
  } catch {
    // A damaged end; the browser shows its first frame all the same.
    return 1
  }
}
