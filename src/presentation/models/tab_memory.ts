import { type Fields, type Form, type Shown, useForm } from './form'
import { type TextInput, useTextInput } from './text_input'
import { useFoundInTab, useTabMemory } from './use_tab_memory'
import { useReturnOnAnotherDay } from './use_today'
import { type ToolTask, useToolTask } from './use_tool_task'

/** Fields that show what was in them when the phone dropped the page. */
export function useKeptForm<F extends Fields>(name: string, fields: F): Form<F> {
  const form = useForm(fields, useFoundInTab<Partial<Shown<F>>>(name))
  useTabMemory(name, () => keepable(form))
  return form
}

/** The same for a new entry of a list. Whoever comes back on another day finds that day in it, unless something is half written. */
export function useEntryForm<F extends Fields>(name: string, fields: F): Form<F> {
  const form = useForm(fields, useFoundInTab<Partial<Shown<F>>>(name))
  useTabMemory(name, () => (form.isUntouched ? undefined : keepable(form)))
  useReturnOnAnotherDay(() => form.isUntouched && form.reset())
  return form
}

/** Without its secrets: browsers write this to the disk. */
export function keepable<F extends Fields>({ fields, shown }: Form<F>): Partial<Shown<F>> {
  const open = Object.entries(shown).filter(([name]) => {
    const control = fields[name]?.control
    return !(control?.kind === 'line' && control.secret)
  })
  return Object.fromEntries(open) as Partial<Shown<F>>
}

/** A text that is there again when the phone has dropped the page. */
export function useTypedText(name: string, initial = ''): TextInput {
  const text = useTextInput(useFoundInTab<string>(name) ?? initial)
  useTabMemory(name, () => keptText(text))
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

export function keptText(text: TextInput): string | undefined {
  return text.length > mostKept ? undefined : text.value
}
