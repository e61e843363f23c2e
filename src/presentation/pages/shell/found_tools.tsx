import type { ToolItem } from '@/domain/entities/tool_item'
import { SectionTitle } from '@/presentation/widgets/panels/section_title'
import { GrowingList } from '@/presentation/widgets/results/growing_list'
import { ToolListTile } from '@/presentation/widgets/tools/tool_list_tile'
import styles from './found_tools.module.css'
import { openTool } from './open_tool'

/** Stands over tools that only come close to what was searched for. */
export const similarTitle = '没有完全匹配，您可能在找'

interface FoundToolsProps {
  title: string
  tools: readonly ToolItem[]
  query: string
}

export function FoundTools({ title, tools, query }: FoundToolsProps) {
  return (
    <section>
      <SectionTitle icon="widgets_rounded" title={title} actionLabel={`${tools.length} 个`} />
      <GrowingList items={tools} subject={query} step={5}>
        {(tool) => (
          <li className={styles.row}>
            <ToolListTile tool={tool} onTap={openTool} descriptionLines={2} radius={12} />
          </li>
        )}
      </GrowingList>
    </section>
  )
}
