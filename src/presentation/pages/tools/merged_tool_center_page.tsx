import { ports } from '@/core/ports'
import { mergedToolGroups } from '@/data/catalog/merged_tool_groups'
import * as ToolRegistry from '@/data/catalog/tool_registry'
import type { ToolItem } from '@/domain/entities/tool_item'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { ThemedPageScaffold } from '@/presentation/widgets/pages/themed_page_scaffold'
import { ToolListTile } from '@/presentation/widgets/tools/tool_list_tile'
import { ToolPageHeader } from './frame/tool_page_header'
import styles from './merged_tool_center_page.module.css'

const openTool = (tool: ToolItem) => ports.openRoute(tool.route)

/** One entry of the catalog that stands for a group of related tools: it lists them and opens the chosen one. */
export function MergedToolCenterPage({ tool }: ToolPageProps) {
  const members = (mergedToolGroups[tool.id] ?? []).flatMap((id) => ToolRegistry.findById(id) ?? [])
  return (
    <ThemedPageScaffold>
      <div className={styles.content}>
        <ToolPageHeader tool={tool} />
        <h2 className={styles.title}>选择功能</h2>
        <ul className={styles.members}>
          {members.map((member) => (
            <li key={member.id} data-testid={`merged-card-${member.id}`}>
              <ToolListTile tool={member} onTap={openTool} descriptionLines={2} raised />
            </li>
          ))}
        </ul>
      </div>
    </ThemedPageScaffold>
  )
}
