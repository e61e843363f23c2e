import { copyWithLoginGate } from '@/application/gated_clipboard'
import type { ToolTask } from './use_tool_task'

/** Copies a result after sign-in and tells whether it did; the page's notice then says `doneText`. */
export function useCopy(
  task: Pick<ToolTask<unknown>, 'say'>,
  doneText: string | ((copied: string) => string) = '结果已复制',
): (text: string) => Promise<boolean> {
  return async (text) => {
    const copied = await copyWithLoginGate(text)
    if (copied) task.say(typeof doneText === 'string' ? doneText : doneText(text))
    return copied
  }
}
