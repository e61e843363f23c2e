import { useCallback, useEffect, useRef } from 'react'

/** Gives the signal that ends with the page, for work that nobody waits for afterwards. */
export function usePageSignal(): () => AbortSignal {
  const page = useRef(new AbortController())
  useEffect(() => {
    const controller = new AbortController()
    page.current = controller
    return () => controller.abort()
  }, [])
  return useCallback(() => page.current.signal, [])
}
