import type { ReactNode } from 'react'
import type { ToolItem } from '@/domain/entities/tool_item'
import { ToolEntryLoginGate } from '@/presentation/widgets/tools/tool_entry_login_gate'
import { ToolPageChrome } from './tool_page_chrome'

/** A page without buttons of its own below, for users who have signed in. */
export function GatedToolPage({ tool, children }: { tool: ToolItem; children: ReactNode }) {
  return (
    <ToolEntryLoginGate tool={tool}>
      <ToolPageChrome tool={tool}>{children}</ToolPageChrome>
    </ToolEntryLoginGate>
  )
}
