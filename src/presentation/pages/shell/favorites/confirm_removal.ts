import type { Navigator } from '@/presentation/routing/navigator'
import { confirm } from '@/presentation/widgets/dialogs/confirm_dialog'

export function confirmRemoval(navigator: Navigator, count: number): Promise<boolean> {
  return confirm(navigator, {
    title: '取消所选收藏？',
    text: `将从收藏中移除 ${count} 个工具，工具本身仍可在工具库中使用。`,
    no: '返回',
    yes: '取消收藏',
    severe: true,
  })
}
