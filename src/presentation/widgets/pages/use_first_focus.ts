import { type RefObject, useEffect } from 'react'

/** Screen readers and the keys that scroll go on in a page that has just opened, unless a field of it took the focus. */
export function useFirstFocus(content: RefObject<HTMLElement | null>): void {
  useEffect(() => {
    const active = document.activeElement
    if (active !== document.body && !active?.closest('[inert]')) return
    const title = content.current?.querySelector('h1')
    if (title) title.tabIndex = -1
    const start = title ?? content.current
    start?.focus({ preventScroll: true })
  }, [content])
}
