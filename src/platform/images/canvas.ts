import { UnsupportedError } from '@/core/errors'
import type { Raster } from '@/core/pictures/raster'

/** Browsers give no canvas when their memory for pictures is used up. */
export class PictureMemoryError extends UnsupportedError {
  constructor() {
    super('手机内存不足，请关闭其他页面后重试，或换一张小一点的图片')
  }
}

/** Works in pages and workers. */
export function canvasOf(width: number, height: number, settings?: CanvasRenderingContext2DSettings) {
  const canvas = new OffscreenCanvas(width, height)
  return { canvas, context: contextOf(canvas, settings) }
}

/** For canvases whose pixels are read: fetching those of a photo from the graphics chip takes seconds in WebKit. */
export const toBeRead: CanvasRenderingContext2DSettings = { willReadFrequently: true }

export function contextOf(
  canvas: OffscreenCanvas,
  settings?: CanvasRenderingContext2DSettings,
): OffscreenCanvasRenderingContext2D {
  const context = canvas.getContext('2d', settings)
  if (!context) throw new PictureMemoryError()
  return context
}

export function rasterOf(picture: ImageBitmap | OffscreenCanvas): Raster {
  const { context } = canvasOf(picture.width, picture.height, toBeRead)
  context.drawImage(picture, 0, 0)
  return context.getImageData(0, 0, picture.width, picture.height) as Raster
}

export function drawnRaster({ data, width, height }: Raster): OffscreenCanvas {
  const { canvas, context } = canvasOf(width, height)
  context.putImageData(new ImageData(data, width, height), 0, 0)
  return canvas
}
