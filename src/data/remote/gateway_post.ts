import * as RemoteBinaryPost from '@/platform/http/remote_binary_post'
import { gatewayAddress } from './online_address'
import { TesselBackendApiException } from './tessel_backend_api'

/** Posts bytes for a user. A session that has ended fails as `asUser` expects it, which then begins a new one. */
export async function gatewayPost(
  path: string,
  bytes: Uint8Array<ArrayBuffer>,
  token: string,
  signal: AbortSignal,
): Promise<string> {
  try {
    return await RemoteBinaryPost.post(gatewayAddress(path), bytes, { token, signal })
  } catch (error) {
    const isOver = error instanceof RemoteBinaryPost.RemoteBinaryPostException && error.statusCode === 401
    throw isOver ? new TesselBackendApiException(401, error.message) : error
  }
}
