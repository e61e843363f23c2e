import { announcedToolCount } from '@/core/env/build_settings'
import { ports } from '@/core/ports'
import * as AppHaptics from '@/platform/app_haptics'
import { ToolIcon } from '@/presentation/widgets/tools/tool_icon'
import { Phrases } from '../phrases'
import styles from './collector_card.module.css'

/** How many of the announced tools the user has collected. */
export function CollectorCard({ favoriteCount }: { favoriteCount: number }) {
  const open = () => {
    AppHaptics.tap()
    ports.openRoute('/profile/favorites')
  }
  const share = Math.min(favoriteCount / announcedToolCount, 1)
  return (
    <button type="button" className={styles.card} onClick={open}>
      <span className={styles.text}>
        <strong className={styles.title}>Tessel收藏家</strong>
        <span className={styles.hint}>
          <Phrases text="收集常用工具，解锁更多可能" />
        </span>
        <span className={styles.track}>
          <span className={styles.progress} style={{ width: `${share * 100}%` }} />
        </span>
        <span className={styles.count}>
          <strong>{favoriteCount}</strong> / {announcedToolCount}
        </span>
      </span>
      <img src="assets/illustrations/profile_medal.avif" alt="" width={92} height={92} decoding="async" />
      <ToolIcon name="chevron_right_rounded" size={20} />
    </button>
  )
}
