import type { CSSProperties, ReactNode } from 'react'
import styles from './badge.module.css'

interface BadgeProps {
  size: number
  /** A number, a letter or an icon. */
  children: ReactNode
}

/** Marks a row of a list, in a circle of the accent's soft colour. */
export function Badge({ size, children }: BadgeProps) {
  return (
    <span className={styles.badge} style={{ '--size': `${size}px` } as CSSProperties}>
      {children}
    </span>
  )
}
