import { watermarkPlaces } from '@/domain/services/images/tiles'

export interface WatermarkOptions {
  readonly text: string
  /** Percent of the picture's short side. */
  readonly size: number
  readonly colour: string
  readonly opacity: number
  readonly angle: number
  /** Percent of the text's height. */
  readonly gap: number
}

/** Covers a picture with a text, so that no part of it can be used without. */
export function drawWatermark(context: OffscreenCanvasRenderingContext2D, options: WatermarkOptions): void {
  const { width, height } = context.canvas
  // On a picture that is one line high, smaller texts would be millions.
  const size = Math.max(1, (Math.min(width, height) * options.size) / 100)
  const line = 1.2 * size
  const gap = (line * options.gap) / 100
  context.font = `600 ${size}px system-ui, "PingFang SC", "Noto Sans SC", "Microsoft YaHei", sans-serif`
  context.textAlign = 'center'
  context.textBaseline = 'middle'
  context.fillStyle = options.colour
  context.globalAlpha = options.opacity / 100
  const cell = { width: context.measureText(options.text).width + gap, height: line + gap }
  context.translate(width / 2, height / 2)
  context.rotate((options.angle * Math.PI) / 180)
  for (const { x, y } of watermarkPlaces({ width, height }, cell)) context.fillText(options.text, x, y)
  context.resetTransform()
  context.globalAlpha = 1
}
