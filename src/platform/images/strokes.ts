export interface Brush {
  readonly colour: string
  /** In the board's units, as the points are. */
  readonly width: number
  /** Takes away instead of adding. */
  readonly erases: boolean
}

export interface Stroke extends Brush {
  readonly points: readonly Point[]
}

export interface Point {
  readonly x: number
  readonly y: number
}

type Context = CanvasRenderingContext2D | OffscreenCanvasRenderingContext2D

/** Draws a stroke from one of its points on, as a curve through the middles between them. */
export function drawStroke(context: Context, { colour, width, erases, points }: Stroke, from = 0): void {
  const middle = (at: number): Point | undefined => {
    const [one, other] = [points[at - 1], points[at]]
    return one && other ? { x: (one.x + other.x) / 2, y: (one.y + other.y) / 2 } : one
  }
  context.globalCompositeOperation = erases ? 'destination-out' : 'source-over'
  context.strokeStyle = colour
  context.lineWidth = width
  context.lineCap = 'round'
  context.lineJoin = 'round'
  context.beginPath()
  const [first] = points
  const start = from === 0 ? first : middle(from)
  if (!start) return
  context.moveTo(start.x, start.y)
  // A dot has one point only, and browsers draw no line without a length.
  if (from === 0) context.lineTo(start.x + 0.01, start.y)
  for (let at = Math.max(1, from); at < points.length; at++) {
    const [control, end] = [points[at], middle(at + 1)]
    if (control && end) context.quadraticCurveTo(control.x, control.y, end.x, end.y)
  }
  context.stroke()
  context.globalCompositeOperation = 'source-over'
}

export function drawStrokes(context: Context, strokes: readonly Stroke[]): void {
  for (const stroke of strokes) drawStroke(context, stroke)
}
