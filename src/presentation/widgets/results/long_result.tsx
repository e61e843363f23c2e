import { useLayoutEffect } from 'react'
import { useTextInput } from '@/presentation/models/text_input'
import { ToolTextArea } from '@/presentation/widgets/fields/tool_text_area'

export function LongResult({ label, value, monospace }: { label: string; value: string; monospace: boolean }) {
  const text = useTextInput()
  useLayoutEffect(() => {
    const stop = new AbortController()
    text.fill(value, stop.signal)
    return () => stop.abort()
  }, [text, value])
  return <ToolTextArea input={text} label={label} monospace={monospace} readOnly />
}
