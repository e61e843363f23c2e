import type { ReactNode } from 'react'
import styles from './pressable_scale.module.css'

/** Shrinks its content a little while it is pressed. */
export function PressableScale({ children }: { children: ReactNode }) {
  return <div className={styles.pressable}>{children}</div>
}
