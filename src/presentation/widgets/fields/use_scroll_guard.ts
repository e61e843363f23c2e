import { useRef } from 'react'

/**
 * For a control that slides: a finger that lands on it and then scrolls the page leaves it as it was. Browsers move a slider
 * to where the finger comes down, and only then see that it scrolls.
 */
export function useScrollGuard<Value>(value: Value, giveBack: (value: Value) => void) {
  const touched = useRef(value)
  return {
    onPointerDown() {
      touched.current = value
    },
    onPointerCancel() {
      if (touched.current !== value) giveBack(touched.current)
    },
  }
}
