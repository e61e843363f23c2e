import { AccountValue } from './account_value'
import { AuthSessionController } from './auth_session_controller'
import { CloudSyncController } from './cloud_sync_controller'

/** What people write, for each account on this device: signed out it isn't shown, and is there again when its owner signs in. */
export class PrivateValue<T> extends AccountValue<T> {
  /** Whether it is empty because nobody is signed in, on a device where somebody was. */
  get awaitsOwner(): boolean {
    return !AuthSessionController.loggedIn && CloudSyncController.account !== undefined
  }

  /** Whose it is, the session tells. */
  override get loaded(): Promise<void> {
    return AuthSessionController.load().then(() => super.loaded)
  }

  protected override nameNow(): string | undefined {
    return CloudSyncController.privateName(this.key)
  }
}
