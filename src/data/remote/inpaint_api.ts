import { ServiceOrigins } from '@/core/env/build_settings'
import { FormatError } from '@/core/errors'
import { exchange, TimeoutError } from '@/platform/http/exchange'
import { NetworkError } from '@/platform/http/relay_fetch'
import { RemoteBinaryPostException } from '@/platform/http/remote_binary_post'
import { TesselBackendApiException } from './tessel_backend_api'

export interface InpaintRequest {
  /** A JPEG, and a PNG of the same size that is white where something is to be filled in. */
  readonly image: Blob
  readonly mask: Blob
}

/** Lets the service fill a marked part of a picture. Gives the picture it answers with; fails with whole sentences. */
export async function inpaint({ image, mask }: InpaintRequest, token: string, signal?: AbortSignal): Promise<Blob> {
  const address = ServiceOrigins.inpaint
  const body = new FormData()
  body.append('image', image, 'image.jpg')
  body.append('mask', mask, 'mask.png')
  // The session is the gateway's own affair.
  const isGateway = address.startsWith(`${ServiceOrigins.gateway}/`)
  const headers = isGateway ? { Authorization: `Bearer ${token}` } : undefined
  const { answer, bytes } = await exchange(
    address,
    { method: 'POST', headers, body, signal },
    { headTime: 120_000 },
  ).catch((error) => {
    const isOffline = error instanceof NetworkError && !(error instanceof TimeoutError)
    throw isOffline ? new FormatError(new RemoteBinaryPostException(0, '').message) : error
  })
  if (answer.ok) return new Blob([bytes])
  if ([404, 405, 501].includes(answer.status)) {
    throw new FormatError('去水印服务未开通，可使用「图片去水印（本地）」')
  }
  const { message } = new RemoteBinaryPostException(answer.status, new TextDecoder().decode(bytes))
  throw answer.status === 401 ? new TesselBackendApiException(401, message) : new FormatError(message)
}
