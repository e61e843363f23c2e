import { useRef, useState } from 'react'
import { ports } from '@/core/ports'
import { useIsShown } from '@/presentation/models/use_is_shown'
import { failureOf } from './failure_of'

/** Runs one change of the account at a time and says how it ended. What comes while one runs is ignored. */
export function useAccountAction() {
  const isShown = useIsShown()
  const running = useRef(false)
  const [busy, setBusy] = useState(false)

  const run = async (action: () => Promise<unknown>, doneText: string) => {
    if (running.current) return
    running.current = true
    setBusy(true)
    const failure = await failureOf(action(), '操作失败，请稍后重试')
    if (isShown()) ports.showNotice(failure ?? doneText, { kind: failure ? 'error' : 'info' })
    running.current = false
    setBusy(false)
  }

  return { busy, run }
}
