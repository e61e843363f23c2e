import { useCallback } from 'react'
import { FavoriteToolsController } from '@/application/favorite_tools_controller'
import { HomeState } from '@/application/home_state'
import { useNotifier } from '@/core/change_notifier'
import { ports } from '@/core/ports'
import type { ToolItem } from '@/domain/entities/tool_item'
import * as AppHaptics from '@/platform/app_haptics'
import { useNavigator } from '@/presentation/routing/page_stack'
import { ToolIcon } from '@/presentation/widgets/tools/tool_icon'
import { HeroBand } from '../hero_band'
import { openTool } from '../open_tool'
import { PageFrame } from '../page_frame'
import { PullToRefresh } from '../pull_to_refresh'
import { refreshHome } from '../refresh_home'
import { ShellTabs } from '../shell_tabs'
import { AddFavoritesCard } from './add_favorites_card'
import { confirmRemoval } from './confirm_removal'
import { FavoriteCard } from './favorite_card'
import { favoriteDisplaySources } from './favorite_list'
import { FavoritesSummary } from './favorites_summary'
import styles from './favorites_tab.module.css'

const illustration = { path: 'assets/illustrations/favorite_star_card.avif', width: 128, right: 72, top: -16 }

/** The third tab: the favourites at hand. */
export function FavoritesTab() {
  const navigator = useNavigator()
  const { tools } = useNotifier(HomeState)
  const sources = displaySources()
  const favorites = tools.filter(({ id }) => sources.has(id))
  const remove = useCallback(
    async ({ id }: ToolItem) => {
      const starred = displaySources().get(id) ?? []
      // One star looks like one favourite: nobody expects several to go with it.
      if (starred.length > 1 && !(await confirmRemoval(navigator, starred.length))) return
      await FavoriteToolsController.remove(...starred)
    },
    [navigator],
  )
  return (
    <PageFrame>
      <PullToRefresh onRefresh={refreshHome}>
        <HeroBand title="收藏" subtitle="常用工具，一点就到" illustration={illustration} action={<ManageButton />} />
        <div className={styles.content}>
          <FavoritesSummary
            count={favorites.length}
            text="常用功能一点就到"
            trailing={<ToolIcon name="chevron_right_rounded" size={20} />}
          />
          {favorites.length === 0 ? (
            <AddFavoritesCard
              title="添加更多常用工具"
              text="在工具库中收藏常用工具，方便快速访问"
              onTap={() => ShellTabs.choose('tools')}
            />
          ) : (
            <ul className={styles.grid}>
              {favorites.map((tool) => (
                <FavoriteCard key={tool.id} tool={tool} onTap={openTool} onRemove={remove} />
              ))}
            </ul>
          )}
        </div>
      </PullToRefresh>
    </PageFrame>
  )
}

function displaySources() {
  return favoriteDisplaySources(HomeState.tools, FavoriteToolsController.favoriteIds)
}

function ManageButton() {
  const manage = () => {
    AppHaptics.tap()
    ports.openRoute('/profile/favorites')
  }
  return (
    <button type="button" className={styles.manage} data-testid="favorites_manage_button" onClick={manage}>
      <ToolIcon name="edit_rounded" size={16} />
      管理
    </button>
  )
}
