import { useForm } from '@/presentation/models/fields'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { ToolFields } from '@/presentation/widgets/fields/tool_fields'
import { FourthBatchTextPage } from './fourth_batch_text_page'
import { type TextTool, textTools } from './fourth_batch_text_table'

export function TextTablePage({ tool }: ToolPageProps) {
  const row = textTools[tool.id]
  if (!row) throw new Error(`no text tool ${tool.id}`)
  return <Filled tool={tool} row={row} />
}

function Filled({ tool, row }: ToolPageProps & { row: TextTool }) {
  const { fields, action, operate, ...titles } = row
  const form = useForm(fields)
  const [primaryLabel, primaryIcon] = action
  return (
    <FourthBatchTextPage
      tool={tool}
      {...titles}
      primaryLabel={primaryLabel}
      primaryIcon={primaryIcon}
      operate={(text) => operate(text, form.read())}
      onClear={form.clearTyped}
    >
      <ToolFields form={form} />
    </FourthBatchTextPage>
  )
}
