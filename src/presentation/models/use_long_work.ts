import { useEffect, useRef } from 'react'
import { useNavigator } from '@/presentation/routing/page_stack'
import { confirmLeaving } from '@/presentation/widgets/dialogs/confirm_dialog'
import { useAwakeScreen } from './use_awake_screen'
import { useHeldPage } from './use_held_page'
import type { ResultFile } from './use_result_file'
import type { ToolTask } from './use_tool_task'

/** Milliseconds of work that nobody wants to wait for again. */
const longWait = 5000

/**
 * While the page works for long, the screen stays on, and whoever goes back is asked first; also while what took long isn't
 * saved, where the page has a file for it.
 */
export function useLongWork(
  { busy, result }: Pick<ToolTask<unknown>, 'busy' | 'result'>,
  file?: Pick<ResultFile, 'isSaved'>,
  work = '处理',
): void {
  const navigator = useNavigator()
  const waited = useRef(0)
  useEffect(() => {
    if (!busy) return
    const begun = Date.now()
    return () => {
      waited.current = Date.now() - begun
    }
  }, [busy])
  useAwakeScreen(busy)
  useHeldPage(busy, () => {
    if (busy) return confirmLeaving(navigator, `离开并停止${work}？`, '还没有完成，离开后要重新开始。')
    const isKept = !file || !result || waited.current < longWait || file.isSaved(result)
    return isKept || confirmLeaving(navigator, '离开并丢掉结果？', `还没有保存，离开后要重新${work}。`)
  })
}
