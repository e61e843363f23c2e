import { useNavigator } from '@/presentation/routing/page_stack'
import { confirm } from '@/presentation/widgets/dialogs/confirm_dialog'
import { useAwakeScreen } from './use_awake_screen'
import { useHeldPage } from './use_held_page'

/** While the page works for long, the screen stays on, and whoever goes back is asked first. */
export function useLongWork(busy: boolean, work = '处理'): void {
  const navigator = useNavigator()
  useAwakeScreen(busy)
  useHeldPage(busy, () => {
    const question = { title: `离开并停止${work}？`, text: '还没有完成，离开后要重新开始。' }
    return !busy || confirm(navigator, { ...question, yes: '离开', no: '留下', severe: true })
  })
}
