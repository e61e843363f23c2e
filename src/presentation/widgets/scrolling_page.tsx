import type { ReactNode, Ref } from 'react'
import styles from './scrolling_page.module.css'

interface ScrollingPageProps {
  /** Stays above the scrolling content. */
  header?: ReactNode
  children: ReactNode
  /** Stays below it, and keeps clear of the system's own bar by itself. */
  bottomBar?: ReactNode
  /** The element that scrolls. */
  scroller?: Ref<HTMLDivElement>
}

/** A page as high as the screen, whose content scrolls on its own. */
export function ScrollingPage({ header, children, bottomBar, scroller }: ScrollingPageProps) {
  return (
    <div className={styles.page}>
      {header}
      <div ref={scroller} className={styles.scroller}>
        {children}
      </div>
      {bottomBar}
    </div>
  )
}
