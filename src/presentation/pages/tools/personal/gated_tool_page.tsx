import type { ComponentProps } from 'react'
import { PlainToolPage } from '@/presentation/pages/tools/frame/plain_tool_page'
import { ToolEntryLoginGate } from '@/presentation/widgets/tools/tool_entry_login_gate'

/** A page without buttons of its own below, for users who have signed in. */
export function GatedToolPage(props: ComponentProps<typeof PlainToolPage>) {
  return (
    <ToolEntryLoginGate tool={props.tool}>
      <PlainToolPage {...props} />
    </ToolEntryLoginGate>
  )
}
