import { type PointerEvent, useRef } from 'react'

/** So far a finger moves sideways before it slides for sure. */
const slideReach = 6

/**
 * For a native slider. Browsers move it to where a finger comes down, and see only then that the finger scrolls the page.
 * So what a touch sets is held back until the finger slides or lifts: whoever scrolls changes nothing, and keeps the result
 * that belongs to the old value.
 */
export function useSliding<Value>(onChange: (value: Value) => void) {
  const touch = useRef<{ readonly x: number; readonly y: number; held?: { readonly value: Value } }>(undefined)

  const letGo = () => {
    const held = touch.current?.held
    touch.current = undefined
    if (held) onChange(held.value)
  }

  return {
    set(value: Value) {
      if (touch.current) touch.current.held = { value }
      else onChange(value)
    },
    handlers: {
      onPointerDown({ pointerType, clientX, clientY }: PointerEvent) {
        touch.current = pointerType === 'mouse' ? undefined : { x: clientX, y: clientY }
      },
      onPointerMove({ clientX, clientY }: PointerEvent) {
        if (!touch.current) return
        const sideways = Math.abs(clientX - touch.current.x)
        if (sideways > slideReach && sideways > Math.abs(clientY - touch.current.y)) letGo()
      },
      onPointerUp: letGo,
      onPointerCancel() {
        touch.current = undefined
      },
    },
  }
}
