import { parseDateTime } from '@/core/dates'
import { plainText } from '@/core/json'
import { parseReal } from '@/core/number_text'
import { listIn, objectIn, readReply, textIn } from '@/core/reply'

export interface GoldPrices {
  /** Closing prices, one for each day of trade. */
  readonly prices: readonly number[]
  /** The day of the last one, as "2026-12-31": there is no trade on holidays. */
  readonly lastDay: string
}

/** Each line begins with the date, the opening and the closing price. */
export function readGoldPrices(reply: string): GoldPrices {
  const days = listIn(objectIn(readReply(reply), 'data'), 'klines').flatMap((line) => {
    const [date = '', , close = ''] = plainText(line).split(',')
    const price = parseReal(close) ?? Number.NaN
    return parseDateTime(date) && Number.isFinite(price) ? { date, price } : []
  })
  const last = days.at(-1)
  if (!last) throw new Error('行情服务暂未返回数据')
  return { prices: days.map(({ price }) => price), lastDay: last.date }
}

export interface Stock {
  readonly code: string
  readonly name: string
  readonly price: string
  /** In percent. */
  readonly change: string
}

export function readStocks(reply: string): readonly Stock[] {
  const rows = listIn(objectIn(readReply(reply), 'data'), 'diff').filter((row) => row instanceof Map)
  return rows.map((row) => ({
    code: textIn(row, 'f12') ?? '',
    name: textIn(row, 'f14') ?? '',
    price: textIn(row, 'f2') ?? '—',
    change: `${textIn(row, 'f3') ?? '—'}%`,
  }))
}
