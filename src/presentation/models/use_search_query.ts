import { startTransition, useEffect, useRef, useState } from 'react'
import { whenUserLeaves } from '@/application/when_user_leaves'

/** The typing rests when no key was pressed for so long. */
const restMilliseconds = 180

/** The text of a search field, and the query that follows it as soon as the typing rests. */
export function useSearchQuery(start = '') {
  const [text, setText] = useState(start)
  const [query, setQuery] = useState(start.trim())
  const typed = text.trim()
  const pressedAt = useRef(Number.NEGATIVE_INFINITY)

  // The library stays open behind all pages.
  useEffect(() => whenUserLeaves(() => setText('')), [])

  useEffect(() => {
    const press = ({ timeStamp }: KeyboardEvent) => {
      pressedAt.current = timeStamp
    }
    addEventListener('keydown', press, { capture: true })
    return () => removeEventListener('keydown', press, { capture: true })
  }, [])

  useEffect(() => {
    if (typed === query) return
    // A slow phone takes a while from the key to the changed text. That while belongs to the rest.
    const passed = performance.now() - pressedAt.current
    const rest = passed < restMilliseconds ? restMilliseconds - passed : restMilliseconds
    const timer = setTimeout(() => startTransition(() => setQuery(typed)), rest)
    return () => clearTimeout(timer)
  }, [typed, query])

  return { text, setText, query, apply: () => setQuery(typed) }
}
