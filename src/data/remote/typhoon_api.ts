import { readStorms } from '@/domain/services/feeds/storm'
import * as RemoteTextClient from '@/platform/http/remote_text_client'
import { gatewayAddress } from './online_address'

/** The storms that are on their way, or the last one. */
export async function latestStorms(signal: AbortSignal) {
  const options = { timeout: 20_000, signal }
  const { text, source } = await RemoteTextClient.getWithSource(gatewayAddress('vantor/typhoon'), options)
  return { source, storms: readStorms(text) }
}
