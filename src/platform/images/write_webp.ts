import { FormatError } from '@/core/errors'
import { canvasOf } from './canvas'

/** WebKit answers with a PNG when it is asked for a WebP. */
export async function browserWritesWebP(): Promise<boolean> {
  const blob = await canvasOf(1, 1).canvas.convertToBlob({ type: 'image/webp' })
  return blob.type === 'image/webp'
}

/**
 * Writes a WebP where the browser can't. The quality goes from 0 to 1, as it does for the browser's own files: 1 loses nothing,
 * and takes a third less room than theirs.
 */
export async function writeWebP(picture: ImageData, quality: number): Promise<Blob> {
  const { default: encode } = await import('@jsquash/webp/encode').catch(notLoaded)
  // With the effort that Chromium takes, 3, files get 4 % smaller and need three times as long.
  const how = quality === 1 ? { lossless: 1, quality: 50, method: 2 } : { quality: 100 * quality, method: 1 }
  const bytes = await encode(picture, how).catch(notLoaded)
  return new Blob([bytes], { type: 'image/webp' })
}

function notLoaded(): never {
  throw new FormatError('WebP 组件没有载入，请检查网络后重试')
}
