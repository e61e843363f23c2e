import { type PointerEvent, useEffect, useRef, useState } from 'react'

const holdMilliseconds = 500
const stepMilliseconds = 1100
/** How far a finger that rests may move, in pixels. */
const slack = 10

/** While a finger rests on the view, `at` runs through the places from 0 to `count`; otherwise it is nothing. */
export function useHeldPreview(count: number) {
  const [at, setAt] = useState<number>()
  const finger = useRef<{ readonly x: number; readonly y: number; readonly timer: ReturnType<typeof setTimeout> }>(
    undefined,
  )
  const previewed = useRef(false)
  const isOn = at !== undefined

  useEffect(() => {
    if (!isOn) return
    const timer = setInterval(() => count > 1 && setAt((place = 0) => (place + 1) % count), stepMilliseconds)
    // The page must not scroll away under the finger.
    const stay = (event: TouchEvent) => event.preventDefault()
    document.addEventListener('touchmove', stay, { passive: false })
    return () => {
      clearInterval(timer)
      document.removeEventListener('touchmove', stay)
    }
  }, [isOn, count])
  useEffect(() => () => clearTimeout(finger.current?.timer), [])

  const start = () => {
    previewed.current = true
    setAt(0)
  }
  const stop = () => {
    clearTimeout(finger.current?.timer)
    finger.current = undefined
    setAt(undefined)
  }

  return {
    at: at === undefined ? undefined : Math.min(at, count - 1),
    handlers: {
      onPointerDown({ clientX: x, clientY: y, button }: PointerEvent) {
        previewed.current = false
        if (button === 0) finger.current = { x, y, timer: setTimeout(start, holdMilliseconds) }
      },
      onPointerMove({ clientX, clientY }: PointerEvent) {
        const { x, y } = finger.current ?? { x: clientX, y: clientY }
        if (!isOn && Math.hypot(clientX - x, clientY - y) > slack) stop()
      },
      onPointerUp: stop,
      onPointerCancel: stop,
      onPointerLeave: stop,
      onContextMenu: (event: { preventDefault(): void }) => event.preventDefault(),
      /** Letting go is no tap. */
      onClickCapture(event: { stopPropagation(): void }) {
        if (previewed.current) event.stopPropagation()
      },
    },
  }
}
