import { FormatError } from '@/core/errors'
import { type PictureLink, readPictureLink } from '@/domain/services/online/picture_link'
import * as RemoteBinaryPost from '@/platform/http/remote_binary_post'
import { gatewayAddress } from './online_address'
import { TesselBackendApiException } from './tessel_backend_api'

/** Puts a picture where everyone sees it who knows its address. */
export async function uploadPicture(
  bytes: Uint8Array<ArrayBuffer>,
  token: string,
  signal: AbortSignal,
): Promise<PictureLink> {
  try {
    return readPictureLink(await RemoteBinaryPost.post(gatewayAddress('vantor/image-upload'), bytes, { token, signal }))
  } catch (error) {
    if (!(error instanceof RemoteBinaryPost.RemoteBinaryPostException)) throw error
    const { statusCode, message } = error
    throw statusCode === 401 ? new TesselBackendApiException(401, message) : new FormatError(message)
  }
}
