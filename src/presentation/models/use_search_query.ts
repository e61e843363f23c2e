import { startTransition, useEffect, useState } from 'react'

/** The text of a search field, and the query that follows it as soon as the typing rests. */
export function useSearchQuery() {
  const [text, setText] = useState('')
  const [query, setQuery] = useState('')
  const typed = text.trim()

  useEffect(() => {
    if (typed === query) return
    const timer = setTimeout(() => startTransition(() => setQuery(typed)), 180)
    return () => clearTimeout(timer)
  }, [typed, query])

  return { text, setText, query, apply: () => setQuery(typed) }
}
