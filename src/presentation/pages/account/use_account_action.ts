import { useRef, useState } from 'react'
import { ports } from '@/core/ports'
import { useIsShown } from '@/presentation/models/use_is_shown'
import { showTopNotice } from '@/presentation/widgets/dialogs/top_notice'
import { failureOf } from './failure_of'

/**
 * Runs one change of the account at a time and says how it ended. What comes while one runs is ignored. False when the
 * change was refused.
 */
export function useAccountAction() {
  const isShown = useIsShown()
  const running = useRef(false)
  const [busy, setBusy] = useState(false)

  const run = async (action: () => Promise<unknown>, doneText: string): Promise<boolean> => {
    if (running.current) return true
    running.current = true
    setBusy(true)
    const failure = await failureOf(action(), '操作失败，请稍后重试')
    if (isShown()) {
      // At the top, clear of the sheet that comes back.
      if (failure) showTopNotice(failure, 'error')
      else ports.showNotice(doneText, { kind: 'info' })
    }
    running.current = false
    setBusy(false)
    return !failure
  }

  return { busy, run }
}
