import { type PointerEvent, useEffect, useRef } from 'react'
import { type Brush, drawStroke, drawStrokes, type Point, type Stroke } from '@/platform/images/strokes'
import styles from './stroke_canvas.module.css'

interface StrokeCanvasProps {
  /** The board's own units, in which strokes are kept whatever its size on the screen. */
  width: number
  height: number
  strokes: readonly Stroke[]
  brush: Brush
  label: string
  onStroke: (stroke: Stroke) => void
}

/** Where a finger or pen draws. What is being drawn appears at once, without the page's help. */
export function StrokeCanvas({ width, height, strokes, brush, label, onStroke }: StrokeCanvasProps) {
  const canvas = useRef<HTMLCanvasElement>(null)
  const current = useRef<{ pointer: number; points: Point[] }>(undefined)

  const redraw = () => {
    const context = canvas.current?.getContext('2d')
    if (!context || !canvas.current) return
    const scale = canvas.current.width / width
    context.setTransform(scale, 0, 0, scale, 0, 0)
    context.clearRect(0, 0, width, height)
    drawStrokes(context, strokes)
  }
  useEffect(redraw)

  const add = (event: PointerEvent<HTMLCanvasElement>) => {
    const stroke = current.current
    const context = canvas.current?.getContext('2d')
    if (stroke?.pointer !== event.pointerId || !context) return
    const box = event.currentTarget.getBoundingClientRect()
    const from = stroke.points.length
    // Pens tell many places for each frame.
    const moves = event.nativeEvent.getCoalescedEvents?.() ?? []
    for (const { clientX, clientY } of moves.length > 0 ? moves : [event.nativeEvent]) {
      stroke.points.push({
        x: ((clientX - box.left) / box.width) * width,
        y: ((clientY - box.top) / box.height) * height,
      })
    }
    // The last curve ended in a straight piece: it is drawn again, now that its end is known.
    drawStroke(context, { ...brush, points: stroke.points }, Math.max(0, from - 1))
  }

  const begin = (event: PointerEvent<HTMLCanvasElement>) => {
    // A second finger zooms or rests on the glass.
    if (!event.isPrimary) return cancel()
    event.currentTarget.setPointerCapture(event.pointerId)
    current.current = { pointer: event.pointerId, points: [] }
    add(event)
  }

  const end = (event: PointerEvent<HTMLCanvasElement>) => {
    const stroke = current.current
    if (stroke?.pointer !== event.pointerId) return
    current.current = undefined
    onStroke({ ...brush, points: stroke.points })
  }

  const cancel = () => {
    if (!current.current) return
    current.current = undefined
    redraw()
  }

  return (
    <canvas
      ref={canvas}
      className={styles.canvas}
      width={2 * width}
      height={2 * height}
      role="img"
      aria-label={label}
      onPointerDown={begin}
      onPointerMove={add}
      onPointerUp={end}
      onPointerCancel={cancel}
    />
  )
}
