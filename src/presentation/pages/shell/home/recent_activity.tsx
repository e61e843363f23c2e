import { formatRecentUsageTime, RecentToolsController } from '@/application/recent_tools_controller'
import { useNotifier } from '@/core/change_notifier'
import { ports } from '@/core/ports'
import * as ToolRegistry from '@/data/catalog/tool_registry'
import { useNavigator } from '@/presentation/routing/page_stack'
import { AutoFitText } from '@/presentation/widgets/basics/auto_fit_text'
import { SoftPanel } from '@/presentation/widgets/panels/soft_panel'
import { ToolGlyph } from '@/presentation/widgets/tools/tool_glyph'
import { openTool } from '../open_tool'
import { HomeSection } from './home_section'
import styles from './recent_activity.module.css'

/** The four tools used last; nothing before the first one. */
export function RecentActivity() {
  const { entries } = useNotifier(RecentToolsController)
  // Drawn again when a page closes: the times have gone on meanwhile.
  useNotifier(useNavigator())
  if (entries.length === 0) return null
  return (
    <HomeSection
      icon="schedule_rounded"
      title="最近使用"
      actionLabel="全部 〉"
      onAction={() => ports.openRoute('/recent-tools')}
    >
      <SoftPanel padding={0}>
        {entries.slice(0, 4).map(({ id, usedAt }) => {
          const tool = ToolRegistry.findById(id)
          return (
            tool && (
              <button
                key={id}
                type="button"
                className={styles.row}
                data-testid={`recent-activity-${id}`}
                onClick={() => openTool(tool)}
              >
                <ToolGlyph tool={tool} size={38} />
                <span className={styles.title}>
                  <AutoFitText text={tool.title} minFontSize={9} maxLines={2} />
                </span>
                <span className={styles.time}>{formatRecentUsageTime(usedAt)}</span>
              </button>
            )
          )
        })}
      </SoftPanel>
    </HomeSection>
  )
}
