import { type RefObject, useEffect, useRef } from 'react'
import { scrollerAround } from '@/presentation/widgets/pages/scrolling_page'

/** Where the user was busy last: in the page's content, or at the bar below it. */
export type LastUse = 'content' | 'bar' | undefined

const uses = ['pointerdown', 'keydown', 'wheel']

/** Sees the uses of the content. Those of the bar are set by whoever runs its actions. */
export function useLastUse(content: RefObject<HTMLElement | null>): RefObject<LastUse> {
  const lastUse = useRef<LastUse>(undefined)
  useEffect(() => {
    const scroller = content.current && scrollerAround(content.current)
    const note = () => {
      lastUse.current = 'content'
    }
    for (const use of uses) scroller?.addEventListener(use, note, { passive: true, capture: true })
    return () => {
      for (const use of uses) scroller?.removeEventListener(use, note, { capture: true })
    }
  }, [content])
  return lastUse
}
