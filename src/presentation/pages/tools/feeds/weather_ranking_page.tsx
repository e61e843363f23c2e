import ExpandMoreRounded from '@mui/icons-material/ExpandMoreRounded'
import RefreshRounded from '@mui/icons-material/RefreshRounded'
import { useState } from 'react'
import { type WeatherRankingKind, weatherRanking } from '@/data/remote/weather_api'
import type { RankedPlace } from '@/domain/services/feeds/weather_ranking'
import { useOnlineAnswer } from '@/presentation/models/use_online_answer'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { Badge } from '@/presentation/widgets/basics/badge'
import { Button } from '@/presentation/widgets/basics/button'
import { SegmentedChoice } from '@/presentation/widgets/fields/segmented_choice'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { AnswerSource } from '@/presentation/widgets/results/answer_source'
import { EmptyResult } from '@/presentation/widgets/results/empty_result'
import { ToolSpacedResultList } from '@/presentation/widgets/results/tool_spaced_result_list'
import styles from './weather_ranking_page.module.css'

const kinds = { hourly: '小时榜', max: '最高温', min: '最低温' }
const names = { hourly: '小时榜单', max: '最高气温', min: '最低气温' }
const step = 50

export function WeatherRankingPage({ tool }: ToolPageProps) {
  /** Null until the user picks one: the page waits for its button. */
  const [chosen, setChosen] = useState<WeatherRankingKind | null>(null)
  const [count, setCount] = useState(step)
  const kind = chosen ?? 'hourly'
  const task = useOnlineAnswer({
    ask: (signal) => weatherRanking(kind, signal),
    subject: chosen,
    working: `正在加载${names[kind]}`,
    done: ({ stations }) => `已加载 ${stations.length} 个城市`,
    failed: '加载失败：',
  })
  const ranking = task.result
  const total = ranking?.stations.length ?? 0

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel={task.busy ? '加载中' : ranking ? '刷新榜单' : '获取天气排行'}
      primaryIcon={RefreshRounded}
      onPrimary={() => {
        setCount(step)
        return task.load()
      }}
      secondaryLabel="清空"
      onSecondary={ranking && task.clear}
    >
      <ToolSectionPanel title="榜单类型" subtitle="温度为天气模式对各城市中心的估算，不是气象站观测值，仅供参考">
        <SegmentedChoice
          label="榜单类型"
          options={kinds}
          value={kind}
          onChange={(next) => {
            setCount(step)
            setChosen(next)
          }}
        />
      </ToolSectionPanel>
      <ToolSectionPanel title={ranking ? `${names[kind]} · ${ranking.updateTime}` : '温度排行'} data-result>
        {ranking ? (
          <ToolSpacedResultList>
            {ranking.stations.slice(0, count).map((place, index) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: a rank is its place in the list
              <RankedRow key={index} rank={index + 1} place={place} />
            ))}
          </ToolSpacedResultList>
        ) : (
          <EmptyResult busy={task.busy} text="点击下方按钮加载实时榜单" />
        )}
        {count < total && (
          <Button variant="outlined" startIcon={<ExpandMoreRounded />} onClick={() => setCount(count + step)}>
            再加载 50 条（已显示 {count} / {total}）
          </Button>
        )}
        <AnswerSource source={ranking?.source} />
      </ToolSectionPanel>
    </ToolPageChrome>
  )
}

function RankedRow({ rank, place }: { rank: number; place: RankedPlace }) {
  const { province, city, position, temperature } = place
  return (
    <div className={styles.row}>
      <Badge size={36}>{rank}</Badge>
      <span className={styles.place}>
        <strong>{[province, city].filter(Boolean).join(' · ')}</strong>
        {position && <small>位置 {position}</small>}
      </span>
      <b className={styles.temperature}>{temperature.toFixed(1)}℃</b>
    </div>
  )
}
