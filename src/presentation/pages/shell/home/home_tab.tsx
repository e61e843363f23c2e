import { type ComponentType, useEffect, useState } from 'react'
import { AppPreferencesController } from '@/application/app_preferences_controller'
import { HomeNews } from '@/application/home_news'
import { toolsOf } from '@/application/home_rankings'
import { HomeState } from '@/application/home_state'
import { useNotifier } from '@/core/change_notifier'
import { ports } from '@/core/ports'
import * as AppHaptics from '@/platform/app_haptics'
import { whenOnline } from '@/platform/online'
import { whenAtRest, whenSeen } from '@/platform/when_idle'
import { PageFrame } from '../page_frame'
import { PullToRefresh } from '../pull_to_refresh'
import { refreshHome } from '../refresh_home'
import { SearchBar } from '../search_bar'
import { AnnouncementPanel } from './announcement_panel'
import { DiscoveryCards } from './discovery_cards'
import { HomeHeader } from './home_header'
import { HomeSection } from './home_section'
import styles from './home_tab.module.css'
import { newestHomeTools, recommendedToolIds } from './home_tools'
import { NewestToolsBento } from './newest_tools_bento'
import { PremiumCarousel } from './premium_carousel'
import { RecentActivity } from './recent_activity'

/** A window of more pixels, such as a tablet's, would stay empty below the first sections. */
const firstSectionsHeight = 950

/** The first tab: search, what is new and used, and ways into the catalog. */
export function HomeTab() {
  const { newestTools } = useNotifier(HomeState)
  const { showHomeSearch } = useNotifier(AppPreferencesController)
  // What lies below the first screen comes as soon as the user does something or rests.
  const [Later, setLater] = useState<ComponentType>()

  useEffect(() => {
    HomeNews.load()
    const bringAll = async () => {
      const sections = await import('./later_sections').catch(() => undefined)
      if (sections) setLater(() => sections.LaterSections)
    }
    if (innerHeight > firstSectionsHeight) whenSeen(bringAll)
    else whenAtRest(bringAll)
    whenOnline(bringAll)
    const first = { once: true, capture: true, passive: true }
    for (const type of ['touchstart', 'wheel', 'keydown', 'scroll']) addEventListener(type, bringAll, first)
  }, [])

  const openSearch = () => {
    AppHaptics.tap()
    ports.openRoute('/search')
  }

  return (
    <PageFrame>
      <PullToRefresh onRefresh={() => Promise.all([HomeNews.load(), refreshHome()])}>
        <HomeHeader />
        {showHomeSearch && (
          <div className={styles.search}>
            <SearchBar hint="今天想解决什么？" onSearch={openSearch} />
          </div>
        )}
        <AnnouncementPanel />
        <PremiumCarousel tools={toolsOf(recommendedToolIds).slice(0, 5)} />
        <HomeSection
          icon="new_releases_rounded"
          title="最近上新"
          actionLabel="全部 〉"
          onAction={() => ports.openRoute('/new-tools')}
        >
          <NewestToolsBento tools={newestHomeTools(newestTools)} />
        </HomeSection>
        <RecentActivity />
        <HomeSection
          icon="auto_awesome_rounded"
          title="发现工具"
          actionLabel="更多 〉"
          onAction={() => ports.openRoute('/discover')}
        >
          <DiscoveryCards />
        </HomeSection>
        {Later && <Later />}
      </PullToRefresh>
    </PageFrame>
  )
}
