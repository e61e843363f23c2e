import { request } from 'undici'
import type { ServiceContext } from '../context'
import { openDocument } from '../store'
import type { FunctionAnswer } from './functions_gateway'

/** The European Central Bank's reference rates, one XML page a working day. */
const defaultSource = 'https://www.ecb.europa.eu/stats/eurofxref/eurofxref-daily.xml'
const freshHours = 6

interface Rates {
  readonly base: 'EUR'
  readonly date: string
  readonly rates: Readonly<Record<string, number>>
}

/** Real rates with their own date: new ones every six hours, offline the last ones, and none before the first answer. */
export function currencyRates(context: ServiceContext, source = process.env.CURRENCY_SOURCE || defaultSource) {
  const kept = openDocument<{ askedAt: number; latest?: Rates }>(context, 'currency.json', { askedAt: 0 })
  let asking: Promise<void> | undefined

  const refresh = async () => {
    try {
      const { statusCode, body } = await request(source, { headersTimeout: 10_000, bodyTimeout: 10_000 })
      const latest = statusCode === 200 ? readRates(await body.text()) : undefined
      if (latest) await kept.change((value) => Object.assign(value, { askedAt: Date.now(), latest }))
    } catch {
      context.print('汇率来源暂时连不上')
    }
  }

  return async (): Promise<FunctionAnswer> => {
    if (Date.now() - kept.value.askedAt > freshHours * 3_600_000) {
      asking ??= refresh().finally(() => {
        asking = undefined
      })
      await asking
    }
    return kept.value.latest ? { data: kept.value.latest } : { code: 503, message: '汇率来源暂时连不上' }
  }
}

function readRates(xml: string): Rates | undefined {
  const [, date] = /<Cube\s+time=["'](\d{4}-\d\d-\d\d)["']/.exec(xml) ?? []
  const cubes = xml.matchAll(/<Cube\s+currency=["']([A-Z]{3})["']\s+rate=["']([\d.]+)["']/g)
  const rates = Object.fromEntries(Array.from(cubes, ([, currency, rate]) => [currency, Number(rate)]))
  return date && Object.keys(rates).length > 0 ? { base: 'EUR', date, rates } : undefined
}
