import { type RefObject, useEffect, useRef } from 'react'
import { scrollerAround } from '@/presentation/widgets/pages/scrolling_page'

const uses = ['pointerdown', 'keydown', 'wheel']
/** So much of a result shows that it is there. */
const enough = 160

/**
 * Gives the function to call when an action of the page's bar begins. Once it has brought a result, the page moves to the
 * element marked `data-result`, unless that is in view or the user has gone on in the page meanwhile.
 */
export function useResultInView(content: RefObject<HTMLElement | null>, results: number): () => void {
  const awaited = useRef(false)
  const follower = useRef<ResizeObserver>(undefined)

  useEffect(() => {
    const scroller = content.current && scrollerAround(content.current)
    const goOn = () => {
      awaited.current = false
      follower.current?.disconnect()
    }
    for (const use of uses) scroller?.addEventListener(use, goOn, { passive: true })
    return () => {
      goOn()
      for (const use of uses) scroller?.removeEventListener(use, goOn)
    }
  }, [content])

  useEffect(() => {
    const result = results > 0 && awaited.current && content.current?.querySelector('[data-result]')
    awaited.current = false
    if (!result || isInView(result)) return
    const behavior = document.documentElement.dataset.motion === 'reduced' ? 'instant' : 'smooth'
    // Long texts and pictures get their height a little later.
    follower.current = new ResizeObserver(() => result.scrollIntoView({ behavior }))
    follower.current.observe(result)
    const end = setTimeout(() => follower.current?.disconnect(), 1000)
    return () => clearTimeout(end)
  }, [content, results])

  return () => {
    awaited.current = true
  }
}

function isInView(result: Element): boolean {
  const view = scrollerAround(result)?.getBoundingClientRect()
  const { top, bottom, height } = result.getBoundingClientRect()
  const needed = Math.min(height, enough)
  return !view || (top + needed <= view.bottom && bottom - needed >= view.top)
}
