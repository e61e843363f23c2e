import { currencyRates, ratesOf } from '@/data/remote/currency_api'
import type { CurrencyRates } from '@/domain/services/calculators/currency'
import { StoredValue } from '@/platform/storage/stored_value'

interface StoredRates {
  readonly data?: CurrencyRates
  /** Milliseconds since 1970. */
  readonly time: number
}

const freshHours = 6

const stored = new StoredValue<StoredRates>('currency_rates_v1', {
  empty: { time: 0 },
  decode(text) {
    const { data, time } = JSON.parse(text)
    const rates = ratesOf(data)
    if (!rates || typeof time !== 'number') throw new Error('no rates')
    return { data: rates, time }
  },
})

/** The latest rates; without a connection the last ones, and a sentence that says so. */
export async function latestRates(signal: AbortSignal): Promise<{ rates: CurrencyRates; notes: readonly string[] }> {
  await stored.loaded
  const { data, time } = stored.value
  if (data && Date.now() - time < freshHours * 3_600_000) return { rates: data, notes: [] }
  try {
    const rates = await currencyRates(signal)
    await stored.keep(() => ({ data: rates, time: Date.now() }))
    return { rates, notes: [] }
  } catch (error) {
    if (!data || signal.aborted) throw error
    return { rates: data, notes: ['暂时连不上汇率服务，用的是已保存的汇率'] }
  }
}
