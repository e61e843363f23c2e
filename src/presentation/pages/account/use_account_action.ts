import { useRef, useState } from 'react'
import { ports } from '@/core/ports'
import { AuthApiException } from '@/data/remote/auth_api'
import { useIsShown } from '@/presentation/models/use_is_shown'

/** Runs one change of the account at a time and says how it ended. What comes while one runs is ignored. */
export function useAccountAction() {
  const isShown = useIsShown()
  const running = useRef(false)
  const [busy, setBusy] = useState(false)

  const run = async (action: () => Promise<unknown>, doneText: string) => {
    if (running.current) return
    running.current = true
    setBusy(true)
    try {
      await action()
      if (isShown()) ports.showNotice(doneText, { kind: 'info' })
    } catch (error) {
      const text = error instanceof AuthApiException ? error.message : '操作失败，请稍后重试'
      if (isShown()) ports.showNotice(text, { kind: 'error' })
    }
    running.current = false
    setBusy(false)
  }

  return { busy, run }
}
