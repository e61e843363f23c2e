import type { CSSProperties } from 'react'
import styles from './rank_number.module.css'

/** Gold, silver and bronze; grey for all others. */
const colors = ['#e98b16', '#8a92a6', '#c58b5a']

/** A tool's place in a ranking, from 1. */
export function RankNumber({ rank }: { rank: number }) {
  return (
    <span className={styles.rank} style={{ '--rank': colors[rank - 1] ?? '#80756e' } as CSSProperties}>
      {rank}
    </span>
  )
}
