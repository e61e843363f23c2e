import { HomeState } from '@/application/home_state'
import { useNotifier } from '@/core/change_notifier'
import { addDays } from '@/core/dates'
import type { ToolItem } from '@/domain/entities/tool_item'
import { ToolListTile } from '@/presentation/widgets/tools/tool_list_tile'
import { openTool } from '../open_tool'
import styles from './new_tools_page.module.css'
import { TabbedPage } from './tabbed_page'
import { TimelineRailItem } from './timeline_rail_item'
import { UpdateLogTimeline } from './update_log_timeline'

/** What is new: the latest tools, and what changed from version to version. */
export const NewToolsPage = () => <News first={0} />
export const UpdateLogPage = () => <News first={1} />

function News({ first }: { first: number }) {
  const tools = useNotifier(HomeState).newestTools
  return (
    <TabbedPage
      title="最近上新"
      first={first}
      tabs={[
        { label: '上新工具', testId: 'new_tools_tab', content: <NewToolsTimeline tools={tools} /> },
        { label: '更新日志', testId: 'changelog_tab', content: <UpdateLogTimeline /> },
      ]}
    />
  )
}

const toolsPerDay = 4

function NewToolsTimeline({ tools }: { tools: readonly ToolItem[] }) {
  if (tools.length === 0) return <p className={styles.empty}>暂无上新工具</p>
  const today = new Date()
  return (
    <ul>
      {tools.map((tool, index) => {
        const day = addDays(today, -Math.floor(index / toolsPerDay))
        return (
          <TimelineRailItem
            key={tool.id}
            label={`${day.getMonth() + 1}/${day.getDate()}`}
            color={tool.color}
            first={index === 0}
            last={index === tools.length - 1}
          >
            <div className={styles.tool}>
              <ToolListTile tool={tool} onTap={openTool} />
            </div>
          </TimelineRailItem>
        )
      })}
    </ul>
  )
}
