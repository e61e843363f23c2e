import type { CSSProperties } from 'react'
import styles from './share_bar.module.css'

interface ShareBarProps {
  /** From 0 to 1. */
  share: number
  height?: number
  color?: string
}

/** How much of the whole something is, beside the words that say it. */
export function ShareBar({ share, height, color }: ShareBarProps) {
  return <span className={styles.bar} style={{ '--share': share, height, color } as CSSProperties} />
}
