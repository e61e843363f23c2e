import { FormatError } from '@/core/errors'
import { TesselBackendApiException } from '@/data/remote/tessel_backend_api'
import { CloudSyncController } from './cloud_sync_controller'

/** For tools whose service asks who calls: gives the call the session's token, and fails with whole sentences. */
export async function asUser<T>(call: (token: string) => Promise<T>): Promise<T> {
  try {
    return await CloudSyncController.authorized(call)
  } catch (error) {
    if (error instanceof TesselBackendApiException) throw new FormatError(error.detail)
    // Only signed-in users come here: without a session there is no network.
    throw CloudSyncController.connected || error instanceof FormatError
      ? error
      : new FormatError('网络连接失败，请检查网络后重试')
  }
}
