import type { ReactNode } from 'react'
import styles from './scrolling_page.module.css'

interface ScrollingPageProps {
  /** Stays above the scrolling content. */
  header?: ReactNode
  children: ReactNode
  /** Stays below it, and keeps clear of the system's own bar by itself. */
  bottomBar?: ReactNode
}

/** A page as high as the screen, whose content scrolls on its own. */
export function ScrollingPage({ header, children, bottomBar }: ScrollingPageProps) {
  return (
    <div className={styles.page}>
      {header}
      <div className={styles.scroller}>{children}</div>
      {bottomBar}
    </div>
  )
}
