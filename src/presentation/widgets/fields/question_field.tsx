import type { ComponentProps, FormEvent } from 'react'
import { ToolField } from './tool_field'

interface QuestionFieldProps extends ComponentProps<typeof ToolField> {
  /** The keyboard's own key asks, without signing in. */
  onAsk: () => unknown
}

/** A line for what an online service is asked. */
export function QuestionField({ onAsk, ...field }: QuestionFieldProps) {
  const ask = (event: FormEvent<HTMLFormElement>) => {
    event.preventDefault()
    // The answer would stand behind the on-screen keyboard.
    event.currentTarget.querySelector('input')?.blur()
    onAsk()
  }
  return (
    <form onSubmit={ask}>
      <ToolField enterKeyHint="search" {...field} />
    </form>
  )
}
