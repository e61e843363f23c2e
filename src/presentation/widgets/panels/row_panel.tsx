import type { ReactNode } from 'react'
import styles from './row_panel.module.css'
import { SoftPanel } from './soft_panel'

/** A panel of rows from edge to edge, with a hairline between them. */
export function RowPanel({ children }: { children: ReactNode }) {
  return (
    <SoftPanel padding={0} className={styles.rows}>
      {children}
    </SoftPanel>
  )
}
