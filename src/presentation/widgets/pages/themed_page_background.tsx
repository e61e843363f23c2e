import type { ReactNode } from 'react'
import styles from './themed_page_background.module.css'

interface ThemedPageBackgroundProps {
  children: ReactNode
  /** The lower part takes the colour of cards instead of the page's. */
  fadeToSurface?: boolean
}

/** The palette's soft ground with its few dots. */
export function ThemedPageBackground({ children, fadeToSurface = false }: ThemedPageBackgroundProps) {
  return (
    <div className={styles.page}>
      <div className={`${styles.ground} ${fadeToSurface ? styles.fading : ''}`} aria-hidden="true">
        <i className={styles.accentDot} />
        <i className={styles.secondDot} />
      </div>
      <div className={styles.content}>{children}</div>
    </div>
  )
}
