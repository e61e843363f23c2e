import type { ReactNode } from 'react'
import styles from './pressable_scale.module.css'

/** Shrinks its content a little while it is pressed. */
export function PressableScale({ children, className = '' }: { children: ReactNode; className?: string }) {
  return <div className={`${styles.pressable} ${className}`}>{children}</div>
}
