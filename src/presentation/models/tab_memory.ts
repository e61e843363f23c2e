import { type Dispatch, type SetStateAction, useState } from 'react'
import { type Fields, type Form, useForm } from './form'
import { type TextInput, useTextInput } from './text_input'
import { useFoundInTab, useTabMemory } from './use_tab_memory'
import { useReturnOnAnotherDay } from './use_today'
import { type ToolTask, useToolTask } from './use_tool_task'

/** For a new entry of a list. Whoever comes back on another day finds that day in it, unless something is half written. */
export function useEntryForm<F extends Fields>(fields: F): Form<F> {
  const form = useForm(fields)
  useReturnOnAnotherDay(() => form.isUntouched && form.reset())
  return form
}

/**
 * What was typed or chosen beside the fields of a form. It is there again when the phone has dropped the page, and when its
 * tool is opened again: a text needs the settings that it was typed for.
 */
export function useKeptState<S>(name: string, start: S | (() => S)): [S, Dispatch<SetStateAction<S>>] {
  const found = useFoundInTab<S>(name)
  const [begun] = useState(start)
  const [state, setState] = useState(found ?? begun)
  const read = () => (state === begun ? undefined : state)
  useTabMemory(name, read, read)
  return [state, setState]
}

/** A text that is there again when the phone has dropped the page, and until it is cleared when its tool is opened again. */
export function useTypedText(name: string, initial = ''): TextInput {
  const text = useTextInput(useFoundInTab<string>(name) ?? initial)
  useTabMemory(
    name,
    () => keptText(text),
    () => leftText(text),
  )
  return text
}

/**
 * A task whose result is there again when the phone has dropped the page: what was drawn can't be drawn again. One that is
 * of today may be wrong by then.
 */
export function useKeptTask<R>(name: string, isOfToday = false): ToolTask<R> {
  const task = useToolTask(useFoundInTab<R>(`${name}-result`))
  useTabMemory(`${name}-result`, () => (isOfToday ? undefined : task.result))
  return task
}

/** A longer one holds up the way out, and browsers refuse it soon. */
const mostKept = 1_000_000
/** Nobody types more in a tab, and what closed pages leave must not take the room of the open ones. */
const mostLeft = 100_000

export function keptText(text: TextInput): string | undefined {
  return text.length > mostKept ? undefined : text.value
}

/** What is there again when the user has left the page; without a text it begins anew. */
export function leftText(text: TextInput): string | undefined {
  return text.length > mostLeft ? undefined : text.value || undefined
}
