import { FormatError } from '@/core/errors'
import { type PictureLink, readPictureLink } from '@/domain/services/online/picture_link'
import { RemoteBinaryPostException } from '@/platform/http/remote_binary_post'
import { gatewayPost } from './gateway_post'

/** Puts a picture where everyone sees it who knows its address. */
export async function uploadPicture(
  bytes: Uint8Array<ArrayBuffer>,
  token: string,
  signal: AbortSignal,
): Promise<PictureLink> {
  try {
    return readPictureLink(await gatewayPost('vantor/image-upload', bytes, token, signal))
  } catch (error) {
    throw error instanceof RemoteBinaryPostException ? new FormatError(error.message) : error
  }
}
