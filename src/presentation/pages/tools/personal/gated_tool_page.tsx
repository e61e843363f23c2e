import type { ReactNode } from 'react'
import type { ToolItem } from '@/domain/entities/tool_item'
import { ToolPageHeader } from '@/presentation/pages/tools/frame/tool_page_header'
import { ThemedPageScaffold } from '@/presentation/widgets/pages/themed_page_scaffold'
import { ToolEntryLoginGate } from '@/presentation/widgets/tools/tool_entry_login_gate'
import styles from './gated_tool_page.module.css'

/** A page without buttons of its own below, for users who have signed in. */
export function GatedToolPage({ tool, children }: { tool: ToolItem; children: ReactNode }) {
  return (
    <ToolEntryLoginGate tool={tool}>
      <ThemedPageScaffold>
        <div className={styles.content}>
          <ToolPageHeader tool={tool} />
          {children}
        </div>
      </ThemedPageScaffold>
    </ToolEntryLoginGate>
  )
}
