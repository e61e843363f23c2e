import { useCallback, useDeferredValue, useMemo, useState } from 'react'
import { FavoriteToolsController } from '@/application/favorite_tools_controller'
import { HomeState } from '@/application/home_state'
import { useNotifier } from '@/core/change_notifier'
import type { ToolItem } from '@/domain/entities/tool_item'
import { useNavigator } from '@/presentation/routing/page_stack'
import { SegmentedChoice } from '@/presentation/widgets/fields/segmented_choice'
import { SubPageScaffold } from '@/presentation/widgets/pages/sub_page_scaffold'
import { ListStatus } from '@/presentation/widgets/results/list_status'
import { openTool } from '../open_tool'
import { ShellTabs } from '../shell_tabs'
import { AddFavoritesCard } from './add_favorites_card'
import { confirmRemoval } from './confirm_removal'
import { FavoriteCard } from './favorite_card'
import {
  type FavoriteSortMode,
  favoriteDisplaySources,
  type Selection,
  searchFavorites,
  sortFavorites,
  toggleOne,
} from './favorite_list'
import { FavoriteSearchRow } from './favorite_search_row'
import styles from './favorites_page.module.css'
import { FavoritesSummary } from './favorites_summary'
import { ManageRow } from './manage_row'

const segments = { tools: '工具', websites: '网站', all: '全部' }

/** All favourites, to be found, sorted and removed. */
export function ProfileFavoritesPage() {
  const navigator = useNavigator()
  const { tools } = useNotifier(HomeState)
  const [segment, setSegment] = useState<keyof typeof segments>('tools')
  const [search, setSearch] = useState('')
  const [sortMode, setSortMode] = useState<FavoriteSortMode>('favoritedAt')
  /** There while favourites are chosen to be removed. */
  const [selection, setSelection] = useState<Selection>()
  const managing = selection !== undefined
  /** What the cards show: with hundreds of them the buttons answer first. */
  const marks = useDeferredValue(selection)
  const marking = marks !== undefined

  const sources = useMemo(() => favoriteDisplaySources(tools, FavoriteToolsController.favoriteIds), [tools])
  const favorites = useMemo(() => {
    const favoritedAt = ({ id }: ToolItem) =>
      Math.max(0, ...(sources.get(id) ?? []).map((source) => Number(FavoriteToolsController.favoritedAt(source) ?? 0)))
    return sortFavorites(
      tools.filter(({ id }) => sources.has(id)),
      sortMode,
      favoritedAt,
    )
  }, [tools, sources, sortMode])
  const wanted = useDeferredValue(search)
  const onWebsites = segment === 'websites'
  const listed = useMemo(() => (onWebsites ? [] : searchFavorites(favorites, wanted)), [favorites, wanted, onWebsites])

  const tap = useCallback(
    (tool: ToolItem) => (marking ? setSelection((chosen = new Set()) => toggleOne(chosen, tool.id)) : openTool(tool)),
    [marking],
  )
  const remove = async (chosen: readonly string[]) => {
    if (!(await confirmRemoval(navigator, chosen.length))) return
    await FavoriteToolsController.remove(...chosen.flatMap((id) => sources.get(id) ?? []))
    setSelection(undefined)
  }
  const goToLibrary = () => {
    ShellTabs.choose('tools')
    navigator.pop()
  }

  return (
    <SubPageScaffold
      title="我的收藏"
      action={{
        label: managing ? '完成' : '管理',
        enabled: favorites.length > 0,
        onTap: () => setSelection(managing ? undefined : new Set()),
      }}
      empty={
        onWebsites ? (
          <ListStatus icon="public_rounded" title="暂无收藏网站" message="在网站页收藏后会显示在这里" />
        ) : (
          favorites.length > 0 &&
          listed.length === 0 && (
            <ListStatus icon="search_off_rounded" title="没有找到工具" message="请尝试名称或说明里的词" />
          )
        )
      }
    >
      <div className={styles.content} data-testid="profile_favorites_page">
        <SegmentedChoice label="收藏种类" options={segments} value={segment} onChange={setSegment} />
        <FavoritesSummary count={favorites.length} text="常用功能都在这里" />
        <FavoriteSearchRow search={search} onSearch={setSearch} sortMode={sortMode} onSort={setSortMode} />
        {selection && listed.length > 0 && (
          <ManageRow
            // What another device removed in the meantime is no longer chosen.
            selection={new Set([...selection].filter((id) => sources.has(id)))}
            listed={listed}
            onSelect={setSelection}
            onRemove={remove}
          />
        )}
        <ul className={styles.grid}>
          {listed.map((tool) => (
            <FavoriteCard key={tool.id} tool={tool} onTap={tap} selected={marks?.has(tool.id)} />
          ))}
        </ul>
        {favorites.length === 0 && !onWebsites && (
          <AddFavoritesCard
            title="还可以收藏更多常用工具"
            text="在工具库中发现更多好用工具，一键收藏，方便随时使用"
            onTap={goToLibrary}
          />
        )}
      </div>
    </SubPageScaffold>
  )
}
