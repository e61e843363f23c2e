export interface Label {
  readonly ground: string
  readonly ink: string
  readonly text: string
  /** How high its letters are against the picture's short side. */
  readonly size: number
}

/** Fills a picture with one colour and writes a text in its middle, smaller where it wouldn't fit. */
export function drawLabel(
  context: CanvasRenderingContext2D | OffscreenCanvasRenderingContext2D,
  { ground, ink, text, size }: Label,
): void {
  const { width, height } = context.canvas
  const setFont = (pixels: number) => {
    context.font = `800 ${pixels}px system-ui, "PingFang SC", "Noto Sans SC", "Microsoft YaHei", sans-serif`
  }
  context.fillStyle = ground
  context.fillRect(0, 0, width, height)
  const wished = Math.min(width, height) * size
  setFont(wished)
  setFont(wished * Math.min(1, (0.9 * width) / context.measureText(text).width))
  context.fillStyle = ink
  context.textAlign = 'center'
  context.textBaseline = 'middle'
  // The middle of a line lies above that of its letters.
  const { actualBoundingBoxAscent: above, actualBoundingBoxDescent: below } = context.measureText(text)
  context.fillText(text, width / 2, height / 2 + (above - below) / 2)
}
