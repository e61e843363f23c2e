import type { Countdown } from '@/core/countdown'
import { useNavigator } from '@/presentation/routing/page_stack'
import { confirm } from '@/presentation/widgets/dialogs/confirm_dialog'
import { useHeldPage } from './use_held_page'

/** A countdown ends with its page: whoever goes back while one is under way is asked first. */
export function useHeldCountdown({ status, remaining, total }: Countdown): void {
  const navigator = useNavigator()
  const isUnderWay = status === 'running' || (status === 'paused' && remaining < total)
  const question = { title: '离开并结束本次计时？', text: '离开后不再计时，也不能接着计。' }
  useHeldPage(
    isUnderWay,
    () => !isUnderWay || confirm(navigator, { ...question, yes: '离开', no: '留下', severe: true }),
  )
}
