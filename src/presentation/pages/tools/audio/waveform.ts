import { canvasOf } from '@/platform/images/canvas'

/** Of a drawn waveform; it is shown as wide as its panel, and saved at twice this size. */
export const waveformSize = { width: 390, height: 260 }
const { width, height } = waveformSize
const middle = height / 2

/** A line for each value from 0 to 1, as SVG and canvas both draw it. */
export function waveformPath(values: readonly number[]): string {
  return values
    .map((value, index) => {
      const x = ((index + 0.5) * width) / values.length
      // Silence is a dot: lines without any length aren't drawn everywhere.
      const reach = Math.max(value * (middle - 12), 0.05)
      return `M${x.toFixed(2)} ${(middle - reach).toFixed(2)}V${(middle + reach).toFixed(2)}`
    })
    .join('')
}

export function lineWidth({ length }: readonly number[]): number {
  return Math.max(1, (width / length) * 0.7)
}

export const middleLine = { path: `M0 ${middle}H${width}`, opacity: 0.22 }

export async function waveformPicture(values: readonly number[], color: string, ground: string): Promise<Blob> {
  const { canvas, context } = canvasOf(2 * width, 2 * height)
  context.scale(2, 2)
  context.fillStyle = ground
  context.fillRect(0, 0, width, height)
  context.strokeStyle = color
  context.globalAlpha = middleLine.opacity
  context.stroke(new Path2D(middleLine.path))
  context.globalAlpha = 1
  context.lineCap = 'round'
  context.lineWidth = lineWidth(values)
  context.stroke(new Path2D(waveformPath(values)))
  return canvas.convertToBlob({ type: 'image/png' })
}
