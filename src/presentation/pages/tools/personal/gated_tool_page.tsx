import type { ReactNode } from 'react'
import type { ToolItem } from '@/domain/entities/tool_item'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import { ToolEntryLoginGate } from '@/presentation/widgets/tools/tool_entry_login_gate'

/** A page without buttons of its own below, for users who have signed in. */
export function GatedToolPage({ tool, children }: { tool: ToolItem; children: ReactNode }) {
  return (
    <ToolEntryLoginGate tool={tool}>
      <ToolPageChrome tool={tool}>{children}</ToolPageChrome>
    </ToolEntryLoginGate>
  )
}
