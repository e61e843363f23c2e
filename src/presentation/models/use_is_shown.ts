import { useCallback, useLayoutEffect, useRef } from 'react'

/** Tells whether the view is still there: what follows a wait asks first. */
export function useIsShown(): () => boolean {
  const shown = useRef(false)
  useLayoutEffect(() => {
    shown.current = true
    return () => {
      shown.current = false
    }
  }, [])
  return useCallback(() => shown.current, [])
}
