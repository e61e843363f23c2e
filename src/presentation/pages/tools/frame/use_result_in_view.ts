import { type RefObject, useEffect } from 'react'
import { scrollerAround } from '@/presentation/widgets/pages/scrolling_page'
import type { LastUse } from './use_last_use'

/** So much of a result shows that it is there. */
const enough = 160

/**
 * When an action of the page's bar has brought a result, moves the page to the element marked `data-result`, unless that
 * is in view or the user has gone on in the page meanwhile.
 */
export function useResultInView(
  content: RefObject<HTMLElement | null>,
  results: number,
  lastUse: RefObject<LastUse>,
): void {
  useEffect(() => {
    const result = results > 0 && lastUse.current === 'bar' && content.current?.querySelector('[data-result]')
    if (!result || isInView(result)) return
    // Long texts and pictures get their height a little later.
    const follower = new ResizeObserver(() => lastUse.current === 'bar' && moveTo(result))
    follower.observe(result)
    const end = setTimeout(() => follower.disconnect(), 1000)
    return () => {
      clearTimeout(end)
      follower.disconnect()
    }
  }, [content, results, lastUse])
}

/** Moves the page to an element of which too little is seen. */
export function bringIntoView(element: Element): void {
  if (!isInView(element)) moveTo(element)
}

function moveTo(element: Element): void {
  const behavior = document.documentElement.dataset.motion === 'reduced' ? 'instant' : 'smooth'
  element.scrollIntoView({ behavior })
}

function isInView(result: Element): boolean {
  const view = scrollerAround(result)?.getBoundingClientRect()
  const { top, bottom, height } = result.getBoundingClientRect()
  const needed = Math.min(height, enough)
  return !view || (top + needed <= view.bottom && bottom - needed >= view.top)
}
