import type { CSSProperties, ReactNode } from 'react'
import styles from './progress_ring.module.css'

interface ProgressRingProps {
  /** From 0 to 1. */
  value: number
  /** Any CSS length; where there is less room, it takes that. */
  size: string
  /** How wide the line is, in percent of the size. */
  stroke: number
  /** The accent when not given. */
  color?: string
  className?: string
  /** Stand in the middle, below each other. */
  children?: ReactNode
}

/** A ring that fills from the top. */
export function ProgressRing({ value, size, stroke, color, className = '', children }: ProgressRingProps) {
  const circle = { cx: 50, cy: 50, r: 50 - stroke / 2, strokeWidth: stroke }
  return (
    <div className={`${styles.frame} ${className}`} style={{ '--ring': color, width: size } as CSSProperties}>
      <svg viewBox="0 0 100 100" className={styles.ring} aria-hidden="true">
        <circle {...circle} className={styles.track} />
        <circle {...circle} pathLength="1" strokeDasharray={`${value} 1`} opacity={value > 0 ? 1 : 0} />
      </svg>
      {children}
    </div>
  )
}
