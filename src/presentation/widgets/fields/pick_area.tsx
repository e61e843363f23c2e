import type { ReactNode } from 'react'
import styles from './pick_area.module.css'
import { PickButton } from './pick_button'

export interface PickAreaProps {
  busy: boolean
  onPick: () => unknown
  /** A placeholder that says what is chosen. */
  children: ReactNode
}

/** What a page shows before it has its file: a tap anywhere on it chooses one. */
export function PickArea(props: PickAreaProps) {
  return <PickButton className={styles.pick} {...props} />
}
