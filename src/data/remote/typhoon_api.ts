import { readStorm } from '@/domain/services/feeds/storm'
import * as RemoteTextClient from '@/platform/http/remote_text_client'
import { gatewayAddress } from './online_address'

/** The storm that is on its way, or the last one. */
export async function latestStorm(signal: AbortSignal) {
  const options = { timeout: 20_000, signal }
  const { text, source } = await RemoteTextClient.getWithSource(gatewayAddress('vantor/typhoon'), options)
  return { source, storm: readStorm(text) }
}
