import { type RefObject, useEffect, useRef, useState } from 'react'
import { flushSync } from 'react-dom'

/**
 * How many items of a long list are drawn: a screen full, and more whenever its end, marked by the element, comes near the
 * screen. While the subject stays, other items don't begin the list anew.
 */
export function useGrowing<End extends HTMLElement>(
  length: number,
  subject: unknown,
  step = 100,
): { count: number; isWhole: boolean; end: RefObject<End | null> } {
  const [drawn, setDrawn] = useState({ subject, count: step })
  const end = useRef<End>(null)
  const count = drawn.subject === subject ? drawn.count : step
  const isWhole = count >= length

  useEffect(() => {
    if (!end.current || isWhole) return
    const observer = new IntersectionObserver(
      (seen) => seen.some(({ isIntersecting }) => isIntersecting) && setDrawn({ subject, count: count + step }),
    )
    observer.observe(end.current)
    return () => observer.disconnect()
  }, [subject, count, step, isWhole])

  // Paper doesn't scroll.
  useEffect(() => {
    const drawAll = () => flushSync(() => setDrawn({ subject, count: length }))
    addEventListener('beforeprint', drawAll)
    return () => removeEventListener('beforeprint', drawAll)
  }, [subject, length])

  return { count, isWhole, end }
}
