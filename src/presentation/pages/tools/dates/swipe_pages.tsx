import { type PointerEvent, type ReactNode, useLayoutEffect, useRef } from 'react'
import styles from './swipe_pages.module.css'

interface SwipePagesProps {
  /** Of the page on show; those after it lie to its right. */
  position: number
  onMove: (step: -1 | 1) => void
  /** Draws the page that lies so many steps away. */
  children: (step: -1 | 0 | 1) => ReactNode
}

/** Between two pages. */
const gap = 16

/** Pages of one size that follow the finger sideways. However the position changes, the new page slides in. */
export function SwipePages({ position, onMove, children }: SwipePagesProps) {
  const strip = useRef<HTMLDivElement>(null)
  const shown = useRef(position)
  const drag = useRef({ isOn: false, startX: 0, startTime: 0, distance: 0 })

  useLayoutEffect(() => {
    const step = Math.sign(position - shown.current)
    shown.current = position
    if (step === 0 || !strip.current) return
    slideHome(strip.current, drag.current.distance + step * (strip.current.offsetWidth + gap))
    drag.current.distance = 0
  }, [position])

  const start = ({ clientX, timeStamp, isPrimary }: PointerEvent) => {
    if (isPrimary) drag.current = { isOn: true, startX: clientX, startTime: timeStamp, distance: 0 }
  }

  const follow = ({ clientX, pointerId, currentTarget }: PointerEvent) => {
    if (!drag.current.isOn || !strip.current) return
    const distance = clientX - drag.current.startX
    if (drag.current.distance === 0 && Math.abs(distance) < 10) return
    // From here on this is no tap on what lies below the finger.
    currentTarget.setPointerCapture(pointerId)
    drag.current.distance = distance
    strip.current.style.translate = `${distance}px`
  }

  const release = ({ timeStamp, type }: PointerEvent) => {
    const { isOn, startTime, distance } = drag.current
    if (!isOn || !strip.current) return
    drag.current.isOn = false
    if (distance === 0) return
    strip.current.style.translate = ''
    const isFlick = Math.abs(distance) > 30 && timeStamp - startTime < 300
    const isFar = Math.abs(distance) > strip.current.offsetWidth / 3
    if (type === 'pointerup' && (isFlick || isFar)) return onMove(distance < 0 ? 1 : -1)
    slideHome(strip.current, distance)
    drag.current.distance = 0
  }

  return (
    <div
      className={styles.window}
      onPointerDown={start}
      onPointerMove={follow}
      onPointerUp={release}
      onPointerCancel={release}
    >
      <div ref={strip} className={styles.strip}>
        {([-1, 0, 1] as const).map((step) => (
          <div
            key={position + step}
            className={styles.page}
            style={{ left: `calc(${step} * (100% + ${gap}px))` }}
            inert={step !== 0}
          >
            {children(step)}
          </div>
        ))}
      </div>
    </div>
  )
}

function slideHome(strip: HTMLElement, from: number): void {
  const duration = document.documentElement.dataset.motion === 'reduced' ? 0 : 280
  strip.animate([{ translate: `${from}px` }, { translate: '0px' }], {
    duration,
    easing: 'cubic-bezier(0.2, 0, 0, 1)',
  })
}
