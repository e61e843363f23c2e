import type { ReactNode } from 'react'
import { ThemedPageBackground } from './themed_page_background'
import styles from './themed_page_scaffold.module.css'

interface ThemedPageScaffoldProps {
  children: ReactNode
  /** Stays below the scrolling content. It keeps clear of the system's own bar by itself. */
  bottomBar?: ReactNode
}

/** A whole page: its ground, its content, which scrolls on its own, and the bar at its bottom. */
export function ThemedPageScaffold({ children, bottomBar }: ThemedPageScaffoldProps) {
  return (
    <ThemedPageBackground fadeToSurface>
      <div className={styles.scaffold}>
        <div className={styles.content}>{children}</div>
        {bottomBar && <div className={styles.bar}>{bottomBar}</div>}
      </div>
    </ThemedPageBackground>
  )
}
