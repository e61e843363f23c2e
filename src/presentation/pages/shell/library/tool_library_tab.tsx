import { useCallback, useMemo, useState } from 'react'
import { HomeState } from '@/application/home_state'
import { parseRatingRows } from '@/application/tool_rating_ranking'
import { searchTools } from '@/application/tool_search'
import { useNotifier } from '@/core/change_notifier'
import type { PlainObject } from '@/core/plain_object'
import { ports } from '@/core/ports'
import * as TesselBackendApi from '@/data/remote/tessel_backend_api'
import { useSearchQuery } from '@/presentation/models/use_search_query'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ListStatus } from '@/presentation/widgets/results/list_status'
import { FoundTools, similarTitle } from '../found_tools'
import { HeroBand } from '../hero_band'
import { PageFrame } from '../page_frame'
import { PullToRefresh } from '../pull_to_refresh'
import { refreshHome } from '../refresh_home'
import { SearchBar } from '../search_bar'
import { useSimilarTools } from '../use_similar_tools'
import { CircleActionButton, ViewModeButton } from './library_buttons'
import { nothingFound, RatingRanking } from './rating_ranking'
import { SegmentTabs } from './segment_tabs'
import { ToolCategories } from './tool_categories'
import styles from './tool_library_tab.module.css'

const segments = ['全部', '最近', '评分'] as const
type Segment = (typeof segments)[number]

const emptySegments = {
  全部: { icon: 'widgets_rounded', title: '暂无可展示的工具', message: '稍后再来看看' },
  最近: { icon: 'history_rounded', title: '还没有最近使用', message: '用过的工具会自动出现在这里' },
} as const

const illustration = { path: 'assets/illustrations/tool_library_tessel.avif', width: 210, right: -2, top: 8 }

/** Every offered tool by category, those used recently, and how all users rate them. */
export function ToolLibraryTab() {
  const { tools } = useNotifier(HomeState)
  const { text, setText, query, apply } = useSearchQuery()
  const [segment, setSegment] = useState<Segment>('全部')
  const [wideTiles, setWideTiles] = useState(true)
  const [expanded, setExpanded] = useState<ReadonlySet<string>>(new Set(['生活实用']))
  const ratings = useToolTask<readonly PlainObject[]>()

  const found = useMemo(() => {
    const source = segment === '最近' ? tools.filter((tool) => tool.isRecent) : tools
    return query ? searchTools(source, query) : source
  }, [tools, segment, query])
  const similar = useSimilarTools(tools, query, segment === '全部' && query !== '' && found.length === 0)

  const loadRatings = () =>
    ratings.run(async () => parseRatingRows(await TesselBackendApi.toolRankings()), { onError: 'clear' })
  const choose = (chosen: Segment) => {
    setSegment(chosen)
    if (chosen === '评分') loadRatings()
  }
  const toggleCategory = useCallback((name: string) => {
    setExpanded((names) => new Set(names.has(name) ? [...names].filter((other) => other !== name) : [...names, name]))
  }, [])
  const refresh = () => Promise.all([refreshHome(), segment === '评分' && loadRatings()])

  return (
    <PageFrame>
      <PullToRefresh onRefresh={refresh}>
        <HeroBand
          title="工具库"
          subtitle="按场景快速找到工具"
          illustration={illustration}
          action={<CircleActionButton icon="search_rounded" label="搜索" onTap={() => ports.openRoute('/search')} />}
        />
        <div className={styles.search}>
          <SearchBar compact hint="搜索工具名称、分类或关键词" value={text} onChange={setText} onSearch={apply} />
        </div>
        <div className={styles.controls}>
          <SegmentTabs labels={segments} selected={segment} onChange={choose} />
          {segment !== '评分' && <ViewModeButton wideTiles={wideTiles} onToggle={() => setWideTiles(!wideTiles)} />}
        </div>
        {segment === '评分' ? (
          <RatingRanking load={ratings} found={found} searching={query !== ''} onRetry={loadRatings} />
        ) : found.length > 0 ? (
          <ToolCategories
            key={segment}
            tools={found}
            query={query}
            wideTiles={wideTiles}
            expanded={expanded}
            onToggle={toggleCategory}
          />
        ) : !similar ? null : similar.length > 0 ? (
          <FoundTools title={similarTitle} tools={similar} query={query} />
        ) : (
          <ListStatus
            {...(query ? { icon: 'search_off_rounded', ...nothingFound } : emptySegments[segment])}
            action={!query && segment === '最近' ? { label: '去全部工具看看', onTap: () => choose('全部') } : undefined}
          />
        )}
      </PullToRefresh>
    </PageFrame>
  )
}
