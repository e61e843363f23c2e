import { pictureKind } from '@/core/pictures/picture_kind'
import { parseRandomFlower } from '@/domain/services/online/random_flower'
import { HttpError } from '@/platform/http/exchange'
import * as RemoteBytesClient from '@/platform/http/remote_bytes_client'
import * as RemoteTextClient from '@/platform/http/remote_text_client'
import { gatewayAddress } from './online_address'

export interface Flower {
  /** Where the source has it. */
  readonly address: string
  readonly picture: Blob
  readonly extension: string
}

/** Another picture each time, whole: it is shown and saved from its bytes. */
export async function randomFlower(signal: AbortSignal): Promise<Flower> {
  const address = parseRandomFlower(await RemoteTextClient.get(gatewayAddress('tools/random-flower'), { signal }))
  const relayed = gatewayAddress('tools/random-flower-image', { url: address })
  const bytes = await RemoteBytesClient.get(relayed, { signal }).catch((error) => {
    // Its silence is waited for once.
    if (error instanceof HttpError && error.status === 504) throw error
    return RemoteBytesClient.get(address, { signal })
  })
  if (bytes.length === 0) throw new Error('鲜花图片内容为空')
  const { extension, mimeType } = pictureKind(bytes)
  return { address, picture: new Blob([bytes], { type: mimeType }), extension }
}
