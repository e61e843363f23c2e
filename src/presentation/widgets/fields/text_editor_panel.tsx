import type { TextInput } from '@/presentation/models/text_input'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { ToolTextArea } from './tool_text_area'

interface TextEditorPanelProps {
  title: string
  hint: string
  input: TextInput
  minLines?: number
  maxLines?: number
  monospace?: boolean
}

/** The titled field in which a page gets its text. */
export function TextEditorPanel({ title, minLines = 8, maxLines = 16, ...field }: TextEditorPanelProps) {
  return (
    <ToolSectionPanel title={title}>
      <ToolTextArea label={title} minLines={minLines} maxLines={maxLines} {...field} />
    </ToolSectionPanel>
  )
}
