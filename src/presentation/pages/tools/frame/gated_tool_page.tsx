import type { ComponentProps } from 'react'
import { ToolEntryLoginGate } from '@/presentation/widgets/tools/tool_entry_login_gate'
import { ToolPageChrome } from './tool_page_chrome'

/** A page for users who have signed in: it asks for that as soon as it opens. */
export function GatedToolPage(props: ComponentProps<typeof ToolPageChrome>) {
  return (
    <ToolEntryLoginGate tool={props.tool}>
      <ToolPageChrome {...props} />
    </ToolEntryLoginGate>
  )
}
