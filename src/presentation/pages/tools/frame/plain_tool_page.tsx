import type { ReactNode } from 'react'
import type { ToolItem } from '@/domain/entities/tool_item'
import { ThemedPageScaffold } from '@/presentation/widgets/pages/themed_page_scaffold'
import styles from './plain_tool_page.module.css'
import { ToolPageHeader } from './tool_page_header'

/** The frame of a tool whose buttons stand in its page instead of a bar below. */
export function PlainToolPage({ tool, children }: { tool: ToolItem; children: ReactNode }) {
  return (
    <ThemedPageScaffold>
      <div className={styles.content}>
        <ToolPageHeader tool={tool} />
        {children}
      </div>
    </ThemedPageScaffold>
  )
}
