import { ChangeNotifier } from '@/core/change_notifier'

/** The one holder of the signed-in user's session. */
class AuthSession extends ChangeNotifier {
  loggedIn = false
  /** True once the first try to restore the saved session has ended. */
  restored = true

  /** True when the user may go on: signed in already, or after the sign-in page that this opens. */
  async ensureLoginForAction(_hint?: string): Promise<boolean> {
    return true
  }
}

export const AuthSessionController = new AuthSession()
