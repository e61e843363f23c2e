import { AuthSessionController } from '@/application/auth_session_controller'
import { CloudSyncController } from '@/application/cloud_sync_controller'

/** Waits for the connection that a sign-in has begun, or tries it once more. False when there is none. */
export async function reachCloud(): Promise<boolean> {
  if (AuthSessionController.loggedIn && !CloudSyncController.connected) await CloudSyncController.tick()
  return CloudSyncController.connected
}
