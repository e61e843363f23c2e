import CelebrationRounded from '@mui/icons-material/CelebrationRounded'
import RefreshRounded from '@mui/icons-material/RefreshRounded'
import { useReducer } from 'react'
import { copyWithLoginGate } from '@/application/gated_clipboard'
import { weekday } from '@/core/dates'
import { weekdays } from '@/domain/services/dates/calendar_tools'
import * as HolidayCountdownTools from '@/domain/services/dates/holiday_countdown_tools'
import { useToday } from '@/presentation/models/use_today'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { IconButton } from '@/presentation/widgets/basics/button'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { CopyRow } from '@/presentation/widgets/results/copy_button'
import styles from './holiday_countdown_page.module.css'

export function HolidayCountdownPage({ tool }: ToolPageProps) {
  const [, refresh] = useReducer((times: number) => times + 1, 0)
  const festivals = HolidayCountdownTools.upcoming(useToday())
  return (
    <ToolPageChrome tool={tool} primaryLabel="刷新节日数据" primaryIcon={RefreshRounded} onPrimary={refresh}>
      <ToolSectionPanel
        title="节日倒数"
        icon={CelebrationRounded}
        subtitle="内置农历引擎本地计算，离线可用、按临近程度醒目标记"
        trailing={
          <IconButton aria-label="刷新节日" title="刷新节日" onClick={refresh}>
            <RefreshRounded />
          </IconButton>
        }
      >
        {festivals.map((festival) => (
          <FestivalTile key={festival.name} festival={festival} />
        ))}
      </ToolSectionPanel>
    </ToolPageChrome>
  )
}

/** How near a festival is: up to so many days, its colour and its words. */
const nearness = [
  { days: 0, color: '#d93a34', label: '今日' },
  { days: 3, color: '#d93a34', label: '即将到来' },
  { days: 7, color: '#e07a10', label: '一周内' },
  { days: 15, color: '#2f7fd8', label: '半月内' },
  { days: 30, color: '#2f9a5f', label: '一月内' },
  { days: Number.POSITIVE_INFINITY, color: '#2f9a5f', label: '较远' },
]

function FestivalTile({ festival }: { festival: HolidayCountdownTools.HolidayCountdownItem }) {
  const { name, date, subtitle, daysRemaining } = festival
  const near = nearness.find(({ days }) => daysRemaining <= days)
  return (
    <div className={styles.tile} style={{ '--nearness': near?.color } as React.CSSProperties}>
      <CopyRow label="复制倒数" onCopy={() => copyWithLoginGate(`${name}还有 ${daysRemaining} 天`)}>
        <span className={styles.days}>
          <strong>{daysRemaining}</strong>天
        </span>
        <span className={styles.words}>
          <strong>{name}</strong>
          <span>{[subtitle, near?.label].filter(Boolean).join(' · ')}</span>
        </span>
        <span className={styles.date}>
          {date.getMonth() + 1}月{date.getDate()}日<br />
          {weekdays[weekday(date) - 1]}
        </span>
      </CopyRow>
    </div>
  )
}
