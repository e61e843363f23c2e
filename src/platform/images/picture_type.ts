import type { PictureType } from '@/domain/services/images/image_operations'

/** By the first bytes: names and the types that browsers make of them are often wrong. */
export async function typeOf(file: Blob): Promise<PictureType> {
  const head = new Uint8Array(await file.slice(0, 12).arrayBuffer())
  const text = String.fromCharCode(...head)
  if (head[0] === 0xff && head[1] === 0xd8) return 'image/jpeg'
  if (text.startsWith('GIF8')) return 'image/gif'
  return text.startsWith('RIFF') && text.endsWith('WEBP') ? 'image/webp' : 'image/png'
}
