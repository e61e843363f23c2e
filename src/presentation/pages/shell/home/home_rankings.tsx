import { useState } from 'react'
import { HomeNews } from '@/application/home_news'
import { rankingIdsFromPayload, resolveHomeRankings, rotateHomeTop, toolsOf } from '@/application/home_rankings'
import { useNotifier } from '@/core/change_notifier'
import { ports } from '@/core/ports'
import { ToolListTile } from '@/presentation/widgets/tools/tool_list_tile'
import { openTool } from '../open_tool'
import styles from './home_rankings.module.css'
import { HomeSection } from './home_section'
import { recommendedToolIds } from './home_tools'
import { TopRankingPanel } from './top_ranking_panel'

/** What others use and like most. Recommended tools stand in while no ranking is there. */
export function HomeRankings() {
  const { rankings } = useNotifier(HomeNews)
  const [topOffset, setTopOffset] = useState(0)

  const favoriteIds = rankingIdsFromPayload(rankings, 'favorites')
  const usageIds = rankingIdsFromPayload(rankings, 'usage')
  const ranked = resolveHomeRankings(favoriteIds, usageIds, { topOffset })
  const premiumTools = toolsOf(recommendedToolIds)
  const hasPopular = ranked.popular.length > 0
  const popular = hasPopular ? ranked.popular : premiumTools.slice(5, 9).filter(({ id }) => !favoriteIds.includes(id))
  const top =
    ranked.top.length > 0
      ? ranked.top
      : rotateHomeTop(
          premiumTools.filter((tool) => !popular.includes(tool)),
          topOffset,
        )

  return (
    <HomeSection
      icon="local_fire_department_rounded"
      title="大家都在用"
      actionLabel="更多 〉"
      onAction={() => ports.openRoute('/popular-tools')}
    >
      <div className={styles.popular}>
        {popular.map((tool) => (
          <ToolListTile key={tool.id} tool={tool} onTap={openTool} glyphSize={32} padding="8px 10px" trailing={false} />
        ))}
      </div>
      <TopRankingPanel tools={top} onOpen={openTool} onRotate={() => setTopOffset(topOffset + 1)} />
    </HomeSection>
  )
}
