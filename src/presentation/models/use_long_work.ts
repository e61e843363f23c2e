import { useNavigator } from '@/presentation/routing/page_stack'
import { confirmLeaving } from '@/presentation/widgets/dialogs/confirm_dialog'
import { useAwakeScreen } from './use_awake_screen'
import { useHeldPage } from './use_held_page'

/** While the page works for long, the screen stays on, and whoever goes back is asked first. */
export function useLongWork(busy: boolean, work = '处理'): void {
  const navigator = useNavigator()
  useAwakeScreen(busy)
  useHeldPage(busy, () => !busy || confirmLeaving(navigator, `离开并停止${work}？`, '还没有完成，离开后要重新开始。'))
}
