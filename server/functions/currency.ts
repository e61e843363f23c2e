import type { Ask } from '../online/ask'
import type { FunctionAnswer } from './function_answer'

/** The reference rates with their own date, or the last ones. */
export function currencyRates(ask: Ask) {
  return async (): Promise<FunctionAnswer> => ({ data: (await ask('CURRENCY', { read: readRates })).answer })
}

function readRates(xml: string) {
  const [, date] = /<Cube\s+time=["'](\d{4}-\d\d-\d\d)["']/.exec(xml) ?? []
  const cubes = xml.matchAll(/<Cube\s+currency=["']([A-Z]{3})["']\s+rate=["']([\d.]+)["']/g)
  const rates = Object.fromEntries(Array.from(cubes, ([, currency, rate]) => [currency, Number(rate)]))
  if (!date || Object.keys(rates).length === 0) throw new Error('no rates')
  return { base: 'EUR', date, rates }
}
