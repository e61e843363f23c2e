import { announcedToolCount } from '@/core/env/build_settings'
import { LatePicture } from '@/presentation/widgets/basics/late_picture'
import { SoftPanel } from '@/presentation/widgets/panels/soft_panel'
import { ShellTabs } from '../shell_tabs'
import styles from './collection_progress_card.module.css'

/** How much of the announced catalog is there, and the way into it. */
export function CollectionProgressCard({ count }: { count: number }) {
  return (
    <SoftPanel className={styles.card} padding="10px 14px 10px 8px">
      <LatePicture src="assets/illustrations/profile_medal.avif" />
      <div className={styles.text}>
        <p className={styles.count}>
          <strong>{count}</strong>
          {` / ${announcedToolCount}  工具图鉴`}
        </p>
        <p className={styles.note}>已收录 {count} 个实用工具</p>
      </div>
      <button type="button" className={styles.explore} onClick={() => ShellTabs.choose('tools')}>
        探索工具{'  '}›
      </button>
    </SoftPanel>
  )
}
