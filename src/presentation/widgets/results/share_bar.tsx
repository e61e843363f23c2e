import type { CSSProperties } from 'react'
import styles from './share_bar.module.css'

/** How much of the whole something is, from 0 to 1, beside the words that say it. */
export function ShareBar({ share }: { share: number }) {
  return <span className={styles.bar} style={{ '--share': share } as CSSProperties} />
}
