import { AuthSessionController } from '@/application/auth_session_controller'
import type { Navigator } from './navigator'

/**
 * What somebody has typed is not for the next one who signs in, here or in another tab: the pages close. Those that were opened
 * signed out go along with who signs in.
 */
export function closePagesOfOthers(navigator: Navigator): void {
  const owners = new Map<number, string>()
  const follow = () => {
    const user = AuthSessionController.lastUserId
    if (user === undefined) return
    for (const { key } of navigator.layers) if (!owners.has(key)) owners.set(key, user)
    navigator.closeFrom(({ key }) => owners.get(key) !== user)
  }
  navigator.addListener(follow)
  AuthSessionController.addListener(follow)
}
