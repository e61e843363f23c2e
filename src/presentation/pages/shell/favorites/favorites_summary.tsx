import type { ReactNode } from 'react'
import { SoftPanel } from '@/presentation/widgets/panels/soft_panel'
import styles from './favorites_summary.module.css'

interface FavoritesSummaryProps {
  count: number
  /** Ends the sentence that the count begins. */
  text: string
  trailing?: ReactNode
}

export function FavoritesSummary({ count, text, trailing }: FavoritesSummaryProps) {
  return (
    <SoftPanel className={styles.panel} padding="10px 14px">
      <img src="assets/illustrations/favorite_star_card.avif" alt="" width={46} height={46} />
      <p className={styles.text}>
        已收藏 <strong>{count}</strong> 个工具，{text}
      </p>
      {trailing}
    </SoftPanel>
  )
}
