import { FormatError } from '@/core/errors'
import { canvasOf } from './canvas'
import type { ImageTransformResult } from './write_picture'

const longestSide = 4096
const mostPixels = 16_000_000

/**
 * An SVG as large as a transparent picture has room for it, in its middle. As an image it runs nothing and fetches nothing.
 * Only pages can draw it, workers can't.
 */
export async function rasterize(svg: string, width: number, height: number): Promise<ImageTransformResult> {
  if (Math.min(width, height) < 1 || Math.max(width, height) > longestSide || width * height > mostPixels) {
    throw new FormatError('PNG 宽高需在 1–4096，且总像素不超过 1600 万')
  }
  const image = new Image()
  // From a Blob's address, one with HTML inside would make the canvas unreadable.
  image.src = `data:image/svg+xml;charset=utf-8,${encodeURIComponent(svg)}`
  try {
    await image.decode()
    const { canvas, context } = canvasOf(width, height)
    const scale = Math.min(width / image.width, height / image.height)
    const [drawnWidth, drawnHeight] = [image.width * scale, image.height * scale]
    context.drawImage(image, (width - drawnWidth) / 2, (height - drawnHeight) / 2, drawnWidth, drawnHeight)
    const blob = await canvas.convertToBlob({ type: 'image/png' })
    const bytes = new Uint8Array(await blob.arrayBuffer())
    return { bytes, width, height, extension: 'png', mimeType: 'image/png' }
  } catch (error) {
    if (error instanceof DOMException) throw new FormatError('SVG 无法转换为 PNG')
    throw error
  }
}
