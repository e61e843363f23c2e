import DeleteOutlineRounded from '@mui/icons-material/DeleteOutlineRounded'
import { useState } from 'react'
import { RecentToolsController, type RecentToolUsage } from '@/application/recent_tools_controller'
import { useNotifier } from '@/core/change_notifier'
import * as ToolRegistry from '@/data/catalog/tool_registry'
import * as AppHaptics from '@/platform/app_haptics'
import { useNavigator } from '@/presentation/routing/page_stack'
import { SubPageScaffold } from '@/presentation/widgets/pages/sub_page_scaffold'
import { RowPanel } from '@/presentation/widgets/panels/row_panel'
import { ToolIcon } from '@/presentation/widgets/tools/tool_icon'
import { ToolListTile } from '@/presentation/widgets/tools/tool_list_tile'
import { openTool } from '../open_tool'
import { confirmClearRecentTools } from './clear_recent_tools'
import { groupByDay, usageRanges } from './usage_days'
import { UsageEmptyState } from './usage_empty_state'
import styles from './usage_page.module.css'

/** The tools that the user opened last, day by day. */
export function ProfileUsagePage() {
  const navigator = useNavigator()
  const { entries } = useNotifier(RecentToolsController)
  const [range, setRange] = useState(usageRanges[0])
  const now = new Date()
  const days = groupByDay(
    entries.filter(({ usedAt }) => range?.includes(usedAt, now)),
    now,
  )

  const clear = () => confirmClearRecentTools(navigator, '清空使用记录？')
  return (
    <SubPageScaffold
      title="使用记录"
      action={{ label: '清空', icon: DeleteOutlineRounded, enabled: entries.length > 0, onTap: clear }}
      empty={days.length === 0 && <UsageEmptyState filtered={entries.length > 0} />}
    >
      <div className={styles.ranges}>
        {usageRanges.map((choice) => (
          <button
            key={choice.label}
            type="button"
            aria-pressed={choice === range}
            onClick={() => {
              AppHaptics.select()
              setRange(choice)
            }}
          >
            {choice.label}
          </button>
        ))}
      </div>
      {days.map(({ label, usages }) => (
        <section key={usages[0]?.id} className={styles.day}>
          <h2 className={styles.label}>{label}</h2>
          <RowPanel>
            {usages.map((usage) => (
              <UsageRow key={usage.id} {...usage} />
            ))}
          </RowPanel>
        </section>
      ))}
    </SubPageScaffold>
  )
}

const clock = new Intl.DateTimeFormat('zh-CN', { hour: '2-digit', minute: '2-digit', hourCycle: 'h23' })

function UsageRow({ id, usedAt }: RecentToolUsage) {
  const tool = ToolRegistry.findById(id)
  if (!tool) return null
  const time = (
    <span className={styles.time}>
      <time>{clock.format(usedAt)}</time>
      <ToolIcon name="chevron_right_rounded" size={20} />
    </span>
  )
  return (
    <div>
      <ToolListTile tool={tool} onTap={openTool} glyphSize={46} radius={0} bordered={false} trailing={time} />
    </div>
  )
}
