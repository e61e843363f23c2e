import { RecentToolsController } from '@/application/recent_tools_controller'
import type { Navigator } from '@/presentation/routing/navigator'
import { confirm } from '@/presentation/widgets/dialogs/confirm_dialog'

export async function confirmClearRecentTools(navigator: Navigator, title: string): Promise<void> {
  const text = '这会删除本机保存的全部工具使用记录。'
  if (await confirm(navigator, { title, text, yes: '清空' })) await RecentToolsController.clear()
}
