import { useEffect } from 'react'
import { HomeNews } from '@/application/home_news'
import { HomeState } from '@/application/home_state'
import { RecentToolsController } from '@/application/recent_tools_controller'
import { useNotifier } from '@/core/change_notifier'
import * as ToolRegistry from '@/data/catalog/tool_registry'
import { useNavigator } from '@/presentation/routing/page_stack'
import { Spinner } from '@/presentation/widgets/basics/spinner'
import { SubPageScaffold } from '@/presentation/widgets/pages/sub_page_scaffold'
import { SectionTitle } from '@/presentation/widgets/panels/section_title'
import { ToolListTile } from '@/presentation/widgets/tools/tool_list_tile'
import { popularTools } from '../home/home_tools'
import { openTool } from '../open_tool'
import { RankNumber } from '../rank_number'
import { confirmClearRecentTools } from './clear_recent_tools'
import styles from './collection_pages.module.css'
import { type DiscoveryGroup, discoveryGroups } from './discovery_groups'
import { TabbedPage } from './tabbed_page'
import { ToolList } from './tool_list'
import { UsageEmptyState } from './usage_empty_state'

/** All groups side by side. */
export function DiscoverPage() {
  const { tools } = useNotifier(HomeState)
  const tabs = Object.values(discoveryGroups).map(({ label, icon, includes }) => ({
    label,
    icon,
    content: <ToolList tools={tools.filter(includes)} />,
  }))
  return <TabbedPage title="发现工具" tabs={tabs} />
}

export const CreativeToolsPage = () => <DiscoverGroupPage group="creative" />
export const ProductivityToolsPage = () => <DiscoverGroupPage group="productivity" />
export const LifeToolsPage = () => <DiscoverGroupPage group="life" />

function DiscoverGroupPage({ group }: { group: DiscoveryGroup }) {
  const { label, includes } = discoveryGroups[group]
  const tools = useNotifier(HomeState).tools.filter(includes)
  return (
    <SubPageScaffold title={label} empty={tools.length === 0 && '暂无记录，使用工具后会显示在这里'}>
      <ToolList tools={tools} />
    </SubPageScaffold>
  )
}

export function RecentToolsPage() {
  const navigator = useNavigator()
  const tools = useNotifier(RecentToolsController).ids.flatMap((id) => ToolRegistry.findById(id) ?? [])
  const clear = () => confirmClearRecentTools(navigator, '清空最近使用？')
  return (
    <SubPageScaffold
      title="最近使用"
      action={{ label: '清空', enabled: tools.length > 0, onTap: clear }}
      empty={tools.length === 0 && <UsageEmptyState />}
    >
      <ToolList tools={tools} />
    </SubPageScaffold>
  )
}

/** The tools that are used most, the first one first. */
export function PopularToolsPage() {
  const { rankings } = useNotifier(HomeNews)
  // After a reload it is there before the home page below it, which asks for them otherwise.
  useEffect(() => {
    if (!HomeNews.rankings) HomeNews.loadRankings()
  }, [])
  const tools = rankings && popularTools(rankings)
  if (!tools?.length) {
    const empty = tools ? '榜单还在统计中，稍后再来看看' : <Spinner label="正在加载" />
    return <SubPageScaffold title="大家都在用" empty={empty} />
  }
  return (
    <SubPageScaffold title="大家都在用">
      <SectionTitle icon="local_fire_department_rounded" title="全平台使用排行" />
      <ol className={styles.ranking}>
        {tools.map((tool, index) => (
          <li key={tool.id} className={styles.ranked} data-testid={`popular-rank-${tool.id}`}>
            <RankNumber rank={index + 1} />
            <ToolListTile tool={tool} onTap={openTool} />
          </li>
        ))}
      </ol>
    </SubPageScaffold>
  )
}
