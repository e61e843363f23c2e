import type { CSSProperties, ReactNode } from 'react'
import styles from './timeline_rail_item.module.css'

interface TimelineRailItemProps {
  label: string
  /** Of the dot. */
  color: string
  /** The line begins at the dot of the first item and ends at that of the last one. */
  first: boolean
  last: boolean
  /** Brings its own space below it, so that the line runs through. */
  children: ReactNode
}

/** A row of a timeline: its date and dot on the rail at the left, and what happened then. */
export function TimelineRailItem({ label, color, first, last, children }: TimelineRailItemProps) {
  const line = `${first ? styles.first : ''} ${last ? styles.last : ''}`
  return (
    <li className={styles.item}>
      <div className={`${styles.rail} ${line}`} style={{ '--dot': color } as CSSProperties}>
        <span className={styles.label}>{label}</span>
      </div>
      <div className={styles.content}>{children}</div>
    </li>
  )
}
