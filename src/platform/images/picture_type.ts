import type { PictureType } from '@/domain/services/images/image_operations'

/** By the first bytes: names and the types that browsers make of them are often wrong. */
export async function typeOf(file: Blob): Promise<PictureType> {
  const head = new Uint8Array(await file.slice(0, 12).arrayBuffer())
  const text = String.fromCharCode(...head)
  if (head[0] === 0xff && head[1] === 0xd8) return 'image/jpeg'
  if (text.startsWith('GIF8')) return 'image/gif'
  return text.startsWith('RIFF') && text.endsWith('WEBP') ? 'image/webp' : 'image/png'
}

/** One, unless it is an animation. */
export async function countFrames(file: Blob): Promise<number> {
  const type = await typeOf(file)
  if (type === 'image/jpeg') return 1
  try {
    if (type === 'image/gif') {
      const { GifReader } = await import('omggif')
      return new GifReader(new Uint8Array(await file.arrayBuffer())).numFrames()
    }
    if (!('ImageDecoder' in globalThis)) return 1
    const decoder = new ImageDecoder({ type, data: await file.arrayBuffer() })
    await decoder.tracks.ready
    const { frameCount = 1 } = decoder.tracks.selectedTrack ?? {}
    decoder.close()
    return frameCount
  } catch {
    // A damaged end; the browser shows its first frame all the same.
    return 1
  }
}
