import { type ReactNode, type RefObject, useRef } from 'react'
import styles from './scrolling_page.module.css'
import { useFirstFocus } from './use_first_focus'

interface ScrollingPageProps {
  /** Stays above the scrolling content. */
  header?: ReactNode
  children: ReactNode
  /** Stays below it, and keeps clear of the system's own bar by itself. */
  bottomBar?: ReactNode
  /** The element that scrolls. */
  scroller?: RefObject<HTMLDivElement | null>
}

/** A page as high as the screen, whose content scrolls on its own. */
export function ScrollingPage({ header, children, bottomBar, scroller }: ScrollingPageProps) {
  const own = useRef<HTMLDivElement>(null)
  const content = scroller ?? own
  useFirstFocus(content)

  return (
    <div className={styles.page}>
      {header}
      <div ref={content} tabIndex={-1} className={styles.scroller}>
        {children}
      </div>
      {bottomBar}
    </div>
  )
}

/** The scrolling part of the page in which an element stands. */
export function scrollerAround(element: Element): HTMLElement | null {
  return element.closest<HTMLElement>(`.${styles.scroller}`)
}
