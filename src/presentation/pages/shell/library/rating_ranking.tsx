import { useMemo } from 'react'
import { HomeState } from '@/application/home_state'
import { buildRatingRanking, formatRatingAverage, type RatingRankingEntry } from '@/application/tool_rating_ranking'
import { useNotifier } from '@/core/change_notifier'
import type { PlainObject } from '@/core/plain_object'
import type { ToolItem } from '@/domain/entities/tool_item'
import type { ToolTask } from '@/presentation/models/use_tool_task'
import { ListStatus } from '@/presentation/widgets/results/list_status'
import { ToolIcon } from '@/presentation/widgets/tools/tool_icon'
import { ToolListTile } from '@/presentation/widgets/tools/tool_list_tile'
import { openTool } from '../open_tool'
import { RankNumber } from '../rank_number'
import styles from './rating_ranking.module.css'

interface RatingRankingProps {
  load: ToolTask<readonly PlainObject[]>
  onRetry: () => void
  /** The tools that may be listed. They keep the rank that they have among all. */
  found: readonly ToolItem[]
  searching: boolean
}

export const nothingFound = { title: '没有找到工具', message: '请尝试名称、分类或功能关键词' }

/** How all users rate the tools, or why that isn't known. */
export function RatingRanking({ load, onRetry, found, searching }: RatingRankingProps) {
  const { tools } = useNotifier(HomeState)
  const { busy, result: rows, notice } = load
  const entries = useMemo(() => {
    const listed = new Set(found)
    return buildRatingRanking(rows ?? [], tools).filter(({ tool }) => listed.has(tool))
  }, [rows, tools, found])

  if (busy) return <ListStatus title="正在加载评分榜" message="全平台评分数据马上就好" />
  if (notice?.kind === 'error') {
    const retry = { label: '重试', onTap: onRetry }
    return <ListStatus icon="cloud_off_rounded" title="评分榜加载失败" message="请检查网络后重试" action={retry} />
  }
  if (entries.length === 0) {
    const noRatings = { title: '暂无评分数据', message: '还没有人给工具评分，去用一用再回来看看' }
    return <ListStatus icon="star_outline_rounded" {...(searching ? nothingFound : noRatings)} />
  }
  return (
    <section>
      <h2 className={styles.heading}>
        <ToolIcon name="emoji_events_rounded" size={18} />
        全平台评分排行
      </h2>
      <ol className={styles.list}>
        {entries.map((entry) => (
          <RankedTool key={entry.tool.id} entry={entry} />
        ))}
      </ol>
    </section>
  )
}

function RankedTool({ entry: { tool, rank, average, count } }: { entry: RatingRankingEntry }) {
  // The row shows everybody's rating, not the user's own.
  const unrated = useMemo(() => ({ ...tool, rating: 0 }), [tool])
  return (
    <li className={styles.entry}>
      <RankNumber rank={rank} />
      <div className={styles.tool}>
        <ToolListTile
          tool={unrated}
          onTap={openTool}
          glyphSize={38}
          radius={10}
          trailing={<RatingSummary average={average} count={count} />}
        />
      </div>
    </li>
  )
}

function RatingSummary({ average = 0, count = 0 }: Pick<RatingRankingEntry, 'average' | 'count'>) {
  return (
    <div className={styles.summary}>
      <strong className={styles.average}>
        <ToolIcon name="star_rounded" size={15} />
        {formatRatingAverage(average)}
      </strong>
      <span>{count}条评分</span>
    </div>
  )
}
