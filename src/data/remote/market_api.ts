import { goldPath, stocksPath } from '@/domain/services/feeds/market_paths'
import { readGoldPrices, readStocks } from '@/domain/services/feeds/market_replies'
import * as RemoteTextClient from '@/platform/http/remote_text_client'
import { gatewayAddress, outsideAddress } from './online_address'

/** Closing prices of gold in yuan per gram, the oldest first. */
export async function goldPrices(days: string, signal: AbortSignal) {
  const { text, source } = await newest(gatewayAddress('tools/gold-kline', { days }), goldPath(days), signal)
  return { source, ...readGoldPrices(text) }
}

/** The shares that rose most, the first one first. */
export async function stockRanking(signal: AbortSignal) {
  const { text, source } = await newest(gatewayAddress('tools/stock-ranking'), stocksPath, signal)
  return { source, stocks: readStocks(text) }
}

/** What the gateway says, or a market service when it fails or has only an old answer. Of two old ones the newer. */
async function newest(address: string, marketPath: string, signal: AbortSignal): Promise<RemoteTextClient.SourcedText> {
  const first = await RemoteTextClient.getWithSource(address, { signal }).catch(() => undefined)
  if (first && !first.source?.kept) return first
  const second = RemoteTextClient.getWithSource(outsideAddress(`market${marketPath}`), { signal })
  if (!first) return second
  const other = await second.catch(() => first)
  return age(other) > age(first) ? first : other
}

/** Nothing for what is new. */
const age = ({ source }: RemoteTextClient.SourcedText) => (source?.kept ? Date.now() - source.at : 0)
