import { type KeyboardEvent, type PointerEvent, useRef } from 'react'
import { replacePoint, type ScanQuad } from '@/domain/services/scanning/scan_quad'
import { PictureStage } from '@/presentation/widgets/surfaces/picture_stage'
import styles from './corner_editor.module.css'

interface CornerEditorProps {
  picture: ImageBitmap
  quad: ScanQuad
  onChange: (quad: ScanQuad) => void
  disabled?: boolean
}

const corners = ['左上角', '右上角', '右下角', '左下角']

/** How far one press of an arrow key moves a corner, in shares of the photo's sides. */
const step = 0.005
const steps: Readonly<Record<string, readonly [number, number]>> = {
  ArrowLeft: [-step, 0],
  ArrowRight: [step, 0],
  ArrowUp: [0, -step],
  ArrowDown: [0, step],
}

/** A photo whose sheet is marked by four corners that fingers move. What lies outside is darkened. */
export function CornerEditor({ picture, quad, onChange, disabled = false }: CornerEditorProps) {
  const layer = useRef<HTMLDivElement>(null)
  const dragged = useRef<{ pointer: number; x: number; y: number }>(undefined)

  const move = (corner: number, right: number, down: number) => {
    const { x, y } = quad[corner] ?? { x: 0, y: 0 }
    onChange(replacePoint(quad, corner, { x: x + right, y: y + down }))
  }

  const begin = (event: PointerEvent<HTMLButtonElement>) => {
    if (dragged.current) return
    event.currentTarget.setPointerCapture(event.pointerId)
    dragged.current = { pointer: event.pointerId, x: event.clientX, y: event.clientY }
  }

  const drag = (corner: number, { pointerId, clientX: x, clientY: y }: PointerEvent) => {
    const before = dragged.current
    const box = layer.current?.getBoundingClientRect()
    if (before?.pointer !== pointerId || !box) return
    dragged.current = { pointer: pointerId, x, y }
    move(corner, (x - before.x) / box.width, (y - before.y) / box.height)
  }

  const end = ({ pointerId }: PointerEvent) => {
    if (dragged.current?.pointer === pointerId) dragged.current = undefined
  }

  const moveByKey = (corner: number, event: KeyboardEvent) => {
    const [right, down] = steps[event.key] ?? []
    if (right === undefined || down === undefined) return
    event.preventDefault()
    move(corner, right, down)
  }

  const outline = quad.map(({ x, y }) => `${x} ${y}`).join('L')
  return (
    <PictureStage picture={picture} subject={picture} label="照片" handles>
      <div ref={layer} className={styles.layer}>
        <svg className={styles.drawing} viewBox="0 0 1 1" preserveAspectRatio="none" aria-hidden="true">
          <path className={styles.outside} d={`M0 0H1V1H0ZM${outline}Z`} fillRule="evenodd" />
          <path className={styles.outline} d={`M${outline}Z`} />
        </svg>
        {quad.map(({ x, y }, corner) => (
          <button
            key={corners[corner]}
            type="button"
            className={styles.handle}
            style={{ left: `${100 * x}%`, top: `${100 * y}%` }}
            aria-label={corners[corner]}
            disabled={disabled}
            onPointerDown={begin}
            onPointerMove={(event) => drag(corner, event)}
            onPointerUp={end}
            onPointerCancel={end}
            onKeyDown={(event) => moveByKey(corner, event)}
          />
        ))}
      </div>
    </PictureStage>
  )
}
