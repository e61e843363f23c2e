import { FormatError } from '@/core/errors'
import { canvasOf } from './canvas'
import type { ImageTransformResult } from './write_picture'

/**
 * An SVG in its own size at the top left of a transparent picture. As an image it runs nothing and fetches nothing.
 * Only pages can draw it, workers can't.
 */
export async function rasterize(svg: string, width: number, height: number): Promise<ImageTransformResult> {
  const image = new Image()
  // From a Blob's address, one with HTML inside would make the canvas unreadable.
  image.src = `data:image/svg+xml;charset=utf-8,${encodeURIComponent(svg)}`
  try {
    await image.decode()
    const { canvas, context } = canvasOf(width, height)
    context.drawImage(image, 0, 0)
    const blob = await canvas.convertToBlob({ type: 'image/png' })
    const bytes = new Uint8Array(await blob.arrayBuffer())
    return { bytes, width, height, extension: 'png', mimeType: 'image/png' }
  } catch (error) {
    if (error instanceof DOMException) throw new FormatError('SVG 无法转换为 PNG')
    throw error
  }
}
