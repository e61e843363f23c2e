import { FormatError } from '@/core/errors'
import { Exact, fixed, money, plain } from '@/core/exact'
import { readMeasure } from '@/core/measures'
import { trim } from '@/core/text'
import type { Outcome } from './outcome'

export interface CurrencyRates {
  /** The currency that counts 1. */
  readonly base: string
  /** Of the rates, not of the question. */
  readonly date: string
  readonly rates: Readonly<Record<string, number>>
}

export const currencies =
  'CNY USD EUR JPY HKD GBP KRW SGD THB MYR AUD CAD NZD CHF INR IDR PHP TRY SEK NOK DKK PLN CZK HUF RON ISK ILS MXN BRL ZAR'.split(
    ' ',
  )

export function currencyName(code: string): string {
  return new Intl.DisplayNames('zh-Hans', { type: 'currency' }).of(code) ?? code
}

const otherNames: Readonly<Record<string, string>> = {
  CNY: '元 块 ¥ ￥ RMB',
  USD: '$ US$ 美金 刀',
  EUR: '€',
  JPY: '¥ ￥ 日币 円',
  HKD: 'HK$ 港币 港元',
  GBP: '£',
  KRW: '₩ 韩币 韩元',
  SGD: 'S$ 新币',
}

/** The currency that an amount is written in goes before the one chosen: "$100", "100美元", "EUR 100". */
export function readAmount(typed: string, chosen: string): { amount: Exact; currency: string } | undefined {
  const signLast = trim(typed).replace(/^([^\d.,+−-]+?)\s*(\d[\d.,]*[万亿]?)$/, '$2$1')
  const names = currencies.map((code) => [code, currencyName(code), '1', otherNames[code]] as const)
  const read = readMeasure(signLast, names, chosen)
  return read && { amount: read.value, currency: read.unit }
}

export function exchangeMoney(
  { amount, currency }: { amount: Exact; currency: string },
  { date, rates }: CurrencyRates,
  notes: readonly string[] = [],
): Outcome {
  const own = rates[currency]
  if (!own) throw new FormatError(`汇率里没有${currencyName(currency)}`)
  const worth = amount.by(Exact.of(own))
  return {
    headline: `${money(amount)} ${currencyName(currency)} =`,
    rows: currencies.flatMap((code) => {
      const rate = rates[code]
      return rate && code !== currency
        ? [[`${currencyName(code)} ${code}`, amountText(worth.times(Exact.of(rate)))] as const]
        : []
    }),
    notes: [...notes, `汇率日期：${date}`, '参考汇率，实际以银行成交价为准'],
  }
}

/** Two decimals from 1 up, four digits below: 1 yen is 0.04964 yuan. */
function amountText(value: Exact): string {
  if (!value.isBelow(Exact.one)) return money(value)
  const zeros = Math.max(0, -Math.ceil(Math.log10(value.toNumber() || 1)))
  return plain(Exact.of(fixed(value, zeros + 4)))
}
