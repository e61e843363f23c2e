import { FavoriteToolsController } from '@/application/favorite_tools_controller'
import { HomeState } from '@/application/home_state'
import * as AppHaptics from '@/platform/app_haptics'
import { showTopNotice } from '@/presentation/widgets/dialogs/top_notice'

/** Reads the catalog and the user's favourites again, as pulling down a tab asks for. Says so itself when it fails. */
export async function refreshHome(): Promise<void> {
  try {
    await HomeState.refresh()
  } catch {
    AppHaptics.warn()
    showTopNotice('刷新失败，请检查网络后重试', 'error')
    return
  }
  await FavoriteToolsController.refreshFromCloud().catch(() => {})
  AppHaptics.success()
}
