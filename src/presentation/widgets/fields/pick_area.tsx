import type { ReactNode } from 'react'
import styles from './pick_area.module.css'

export interface PickAreaProps {
  busy: boolean
  onPick: () => unknown
  /** A placeholder that says what is chosen. */
  children: ReactNode
}

/** What a page shows before it has its file: a tap anywhere on it chooses one. */
export function PickArea({ busy, onPick, children }: PickAreaProps) {
  return (
    <button type="button" className={styles.pick} disabled={busy} onClick={onPick}>
      {children}
    </button>
  )
}
