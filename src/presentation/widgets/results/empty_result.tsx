import type { ReactNode } from 'react'
import styles from './empty_result.module.css'

interface EmptyResultProps {
  text: string
  /** Above the text: an icon, or a spinner while the result is on its way. */
  icon?: ReactNode
}

/** Stands where results will be, or says that there are none. */
export function EmptyResult({ text, icon }: EmptyResultProps) {
  return (
    <p className={styles.empty}>
      {icon && <span className={styles.icon}>{icon}</span>}
      {text}
    </p>
  )
}
