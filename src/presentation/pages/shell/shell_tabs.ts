import { CloudSyncController } from '@/application/cloud_sync_controller'
import { ChangeNotifier } from '@/core/change_notifier'
import * as AppHaptics from '@/platform/app_haptics'

/** The tabs by name, in the order of the bar. */
export const shellTabTitles = { home: '首页', tools: '工具库', favorites: '收藏', profile: '我的' }
export type ShellTabName = keyof typeof shellTabTitles
export const shellTabs = Object.keys(shellTabTitles) as ShellTabName[]

export function isShellTab(name: string | null): name is ShellTabName {
  return shellTabs.some((tab) => tab === name)
}

/** Which of the shell's four tabs is in front. */
class Tabs extends ChangeNotifier {
  current: ShellTabName = 'home'

  /** Shows a tab as the user's choice. The one in front already stays as it is. */
  choose(name: ShellTabName): void {
    if (name === this.current) return
    AppHaptics.select()
    this.show(name)
    void CloudSyncController.trackEvent('page_view', { page: name, route: `/?tab=${name}` })
  }

  show(name: ShellTabName): void {
    this.current = name
    this.notifyListeners()
  }
}

export const ShellTabs = new Tabs()
