import type { Form } from '@/presentation/models/form'
import { useHeldPage } from '@/presentation/models/use_held_page'
import type { Shown } from '@/presentation/routing/navigator'
import { useNavigator } from '@/presentation/routing/page_stack'
import { confirmLeaving } from './confirm_dialog'

/**
 * For a dialog with fields: what a tap beside it does. Once something is typed in them that is nothing, and whoever goes back is
 * asked first.
 */
export function useTypedDialog(
  { isUntouched }: Pick<Form, 'isUntouched'>,
  { open, close }: Shown<never>,
): (() => void) | undefined {
  const navigator = useNavigator()
  const mayLeave = () => isUntouched || confirmLeaving(navigator, '放弃这次修改？', '离开后，刚才改的内容不会保存。')
  useHeldPage(!isUntouched, mayLeave, open)
  return isUntouched ? () => close() : undefined
}
