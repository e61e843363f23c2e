import type { ReactNode } from 'react'
import styles from './dark_page.module.css'

/** Fills the screen with what the camera sees, without the frame of other pages. */
export function DarkPage({ children }: { children: ReactNode }) {
  return <div className={styles.page}>{children}</div>
}
