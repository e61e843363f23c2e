import { ChangeNotifier } from '@/core/change_notifier'
import * as AppHaptics from '@/platform/app_haptics'

export const shellTabs = ['home', 'tools', 'favorites', 'profile'] as const
export type ShellTabName = (typeof shellTabs)[number]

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
  }

  show(name: ShellTabName): void {
    this.current = name
    this.notifyListeners()
  }
}

export const ShellTabs = new Tabs()
