import { copyWithLoginGate } from '@/application/gated_clipboard'
import { failureText } from '@/core/errors'
import { writeClipboard } from '@/platform/clipboard'
import type { ToolTask } from './use_tool_task'

/**
 * Copies a result and tells whether it did; the page's notice then says `doneText`, or stays when that is empty. Only few
 * results need no sign-in.
 */
export function useCopy(
  task: Pick<ToolTask<unknown>, 'say'>,
  doneText: string | ((copied: string) => string) = '结果已复制',
  { signIn = true }: { signIn?: boolean } = {},
): (text: string) => Promise<boolean> {
  return async (text) => {
    try {
      const copied = await (signIn ? copyWithLoginGate(text) : writeClipboard(text))
      const said = typeof doneText === 'string' ? doneText : doneText(text)
      if (copied && said) task.say(said)
      return copied
    } catch (error) {
      task.say(`复制失败：${failureText(error)}`, 'error')
      return false
    }
  }
}
