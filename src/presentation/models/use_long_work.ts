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
  file?: Pick<ResultFile, 'isSavedSince'>,
  work = '处理',
): void {
  const navigator = useNavigator()
  const last = useRef({ begun: 0, waited: 0 })
  useEffect(() => {
    if (!busy) return
    const begun = Date.now()
    return () => {
      last.current = { begun, waited: Date.now() - begun }
    }
  }, [busy])
  useAwakeScreen(busy)
  // A part of a page that was out of sight meanwhile has its result still.
  useHeldPage(busy || Boolean(file && result), () => {
    if (busy) return confirmLeaving(navigator, `离开并停止${work}？`, '还没有完成，离开后要重新开始。')
    const { begun, waited } = last.current
    const isKept = !file || !result || waited < longWait || file.isSavedSince(begun)
    return isKept || confirmLeaving(navigator, '离开并丢掉结果？', `还没有保存，离开后要重新${work}。`)
  })
}
