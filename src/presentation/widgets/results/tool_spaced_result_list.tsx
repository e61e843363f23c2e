import type { ReactNode } from 'react'
import styles from './tool_spaced_result_list.module.css'

export function ToolSpacedResultList({ children }: { children: ReactNode }) {
  return (
    <div className={styles.list} data-result>
      {children}
    </div>
  )
}
