import { FavoriteToolsController } from '@/application/favorite_tools_controller'
import { HomeState } from '@/application/home_state'
import { useNotifier } from '@/core/change_notifier'
import { favoriteDisplaySources } from '../favorites/favorite_list'
import { PageFrame } from '../page_frame'
import { PullToRefresh } from '../pull_to_refresh'
import { refreshHome } from '../refresh_home'
import { CollectorCard } from './collector_card'
import { ProfileHero } from './profile_hero'
import { ProfileSettings } from './profile_settings'
import { ProfileStats } from './profile_stats'
import styles from './profile_tab.module.css'

/** The fourth tab: who is signed in, what they have used and collected, and the way to every setting. */
export function ProfileTab() {
  const { tools } = useNotifier(HomeState)
  const favoriteCount = favoriteDisplaySources(tools, FavoriteToolsController.favoriteIds).size
  return (
    <PageFrame>
      <PullToRefresh onRefresh={refreshHome}>
        <h1 className={styles.heading}>我的</h1>
        <ProfileHero />
        <div className={styles.content}>
          <ProfileStats favoriteCount={favoriteCount} />
          <CollectorCard favoriteCount={favoriteCount} />
          <ProfileSettings />
        </div>
      </PullToRefresh>
    </PageFrame>
  )
}
