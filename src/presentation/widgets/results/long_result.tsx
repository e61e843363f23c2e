import { useEffect } from 'react'
import { useTextInput } from '@/presentation/models/text_input'
import { ToolTextArea } from '@/presentation/widgets/fields/tool_text_area'

export function LongResult({ label, value, monospace }: { label: string; value: string; monospace: boolean }) {
  const text = useTextInput(value)
  useEffect(() => {
    text.value = value
  }, [text, value])
  return <ToolTextArea input={text} label={label} monospace={monospace} readOnly />
}
