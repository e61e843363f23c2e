import { useEffect } from 'react'
import type { Countdown } from '@/core/countdown'
import { prepareAlarm } from '@/platform/alarm'
import { useNavigator } from '@/presentation/routing/page_stack'
import { confirmLeaving } from '@/presentation/widgets/dialogs/confirm_dialog'
import { useAwakeScreen } from './use_awake_screen'
import { useHeldPage } from './use_held_page'

/**
 * A countdown ends with its page: whoever goes back while one is under way is asked first. While it runs, the screen stays
 * on.
 */
export function useHeldCountdown({ status, remaining, total }: Countdown): void {
  const navigator = useNavigator()
  const isRunning = status === 'running'
  const isUnderWay = isRunning || (status === 'paused' && remaining < total)
  useAwakeScreen(isRunning)
  useHeldPage(
    isUnderWay,
    () => !isUnderWay || confirmLeaving(navigator, '离开并结束本次计时？', '离开后不再计时，也不能接着计。'),
  )
  // After a reload no tap has started it: the first one on the page makes its alarm heard.
  useEffect(() => {
    if (!isRunning) return
    addEventListener('click', prepareAlarm, { once: true, capture: true })
    return () => removeEventListener('click', prepareAlarm, { capture: true })
  }, [isRunning])
}
