import { type ReactNode, type RefObject, useEffect, useRef } from 'react'
import styles from './bottom_sheet.module.css'
import { useModal } from './use_modal'

interface BottomSheetProps {
  open: boolean
  onClose: () => void
  /** The id of the heading that names the sheet. */
  labelledBy: string
  children: ReactNode
}

/** Comes up from the lower edge. A swipe down or a tap beside it closes it. */
export function BottomSheet({ open, onClose, labelledBy, children }: BottomSheetProps) {
  const sheet = useRef<HTMLDivElement>(null)
  useSwipeDown(sheet, onClose)
  return (
    <div className={styles.layer} {...useModal<HTMLDivElement>(open, onClose)}>
      <div ref={sheet} role="dialog" aria-modal aria-labelledby={labelledBy} className={styles.sheet}>
        {children}
      </div>
    </div>
  )
}

/** The share of its height that a sheet must be pulled down to close, and the speed that is enough, in pixels a millisecond. */
const farEnough = 0.3
const fastEnough = 0.5

function useSwipeDown(sheet: RefObject<HTMLElement | null>, close: () => void): void {
  const end = useRef(close)
  end.current = close

  useEffect(() => {
    const element = sheet.current
    if (!element) return
    let from: { readonly x: number; readonly y: number; readonly time: number } | undefined
    let pulled = 0

    const begin = ({ touches, target, timeStamp }: TouchEvent) => {
      const [finger] = touches
      // What is scrolled or slid inside the sheet moves by itself.
      const isFree =
        touches.length === 1 && !(target as Element).matches('input[type="range"]') && atTop(target, element)
      from = finger && isFree ? { x: finger.clientX, y: finger.clientY, time: timeStamp } : undefined
      pulled = 0
    }
    const move = (event: TouchEvent) => {
      const [finger] = event.touches
      if (!from || !finger) return
      const down = finger.clientY - from.y
      if (pulled === 0 && down <= Math.abs(finger.clientX - from.x)) {
        from = undefined
        return
      }
      event.preventDefault()
      pulled = Math.max(1, down)
      element.style.translate = `0 ${pulled}px`
      element.style.transition = 'none'
    }
    const release = ({ timeStamp }: TouchEvent) => {
      element.style.translate = element.style.transition = ''
      if (!from || pulled === 0) return
      const isFast = pulled / (timeStamp - from.time) > fastEnough
      if (isFast || pulled > element.clientHeight * farEnough) end.current()
      from = undefined
    }

    element.addEventListener('touchstart', begin, { passive: true })
    element.addEventListener('touchmove', move, { passive: false })
    element.addEventListener('touchend', release)
    element.addEventListener('touchcancel', release)
  }, [sheet])
}

/** Whether nothing around the touched place, up to the sheet, is scrolled down. */
function atTop(target: EventTarget | null, sheet: Element): boolean {
  for (let at = target as Element | null; at && sheet.contains(at); at = at.parentElement) {
    if (at.scrollTop > 0) return false
  }
  return true
}
