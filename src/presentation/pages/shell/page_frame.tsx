import type { ReactNode } from 'react'
import { ThemedPageBackground } from '@/presentation/widgets/themed_page_background'
import styles from './page_frame.module.css'

interface PageFrameProps {
  children: ReactNode
  /** Stays above the scrolling content, such as a search field. */
  header?: ReactNode
}

/** The frame of a tab: the themed ground and one scrolling column that ends clear of the bottom bar. */
export function PageFrame({ children, header }: PageFrameProps) {
  return (
    <ThemedPageBackground>
      <div className={styles.frame}>
        {header && <div className={styles.column}>{header}</div>}
        <div className={styles.scroller}>
          <div className={`${styles.column} ${styles.content}`}>{children}</div>
        </div>
      </div>
    </ThemedPageBackground>
  )
}
