import { HomeState } from '@/application/home_state'
import { useNotifier } from '@/core/change_notifier'
import { CollectionProgressCard } from './collection_progress_card'
import { HomeRankings } from './home_rankings'
import styles from './later_sections.module.css'

/** The end of the home page, whose code comes when the first screen stands. */
export function LaterSections() {
  const { tools } = useNotifier(HomeState)
  return (
    <div className={styles.sections} data-later>
      <HomeRankings />
      <CollectionProgressCard count={tools.length} />
    </div>
  )
}
