import { copyWithLoginGate } from '@/application/gated_clipboard'
import type { ToolTask } from './use_tool_task'

/** Copies a result after sign-in; the page's notice then says `doneText`. */
export function useCopy(
  task: Pick<ToolTask<unknown>, 'say'>,
  doneText: string | ((copied: string) => string),
): (text: string) => Promise<void> {
  return async (text) => {
    if (await copyWithLoginGate(text)) task.say(typeof doneText === 'string' ? doneText : doneText(text))
  }
}
