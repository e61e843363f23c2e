import { FunctionKeys } from '@/core/env/build_settings'
import { FormatError } from '@/core/errors'
import { isPlainObject } from '@/core/plain_object'
import type { CurrencyRates } from '@/domain/services/calculators/currency'
import { TimeoutError } from '@/platform/http/exchange'
import { NetworkError } from '@/platform/http/relay_fetch'
import { callFunction, isAccepted } from './functions_client'

/** The latest reference rates; fails with a whole sentence. */
export async function currencyRates(signal?: AbortSignal): Promise<CurrencyRates> {
  try {
    const { reply } = await callFunction(FunctionKeys.currency, {}, { seconds: 15, signal })
    const rates = reply && isAccepted(reply) ? ratesOf(reply.data) : undefined
    if (rates) return rates
  } catch (error) {
    if (signal?.aborted) throw error
    if (error instanceof TimeoutError) throw new FormatError('汇率获取超时，请稍后重试')
    if (error instanceof NetworkError) throw new FormatError('网络连接失败，请检查网络后重试')
  }
  throw new FormatError('汇率服务暂时不可用，请稍后重试')
}

export function ratesOf(data: unknown): CurrencyRates | undefined {
  if (!isPlainObject(data) || !isPlainObject(data.rates)) return undefined
  const { base, date } = data
  const rates = Object.entries(data.rates).filter(
    (entry): entry is [string, number] => typeof entry[1] === 'number' && entry[1] > 0,
  )
  if (typeof base !== 'string' || typeof date !== 'string' || rates.length === 0) return undefined
  return { base, date, rates: { ...Object.fromEntries(rates), [base]: 1 } }
}
