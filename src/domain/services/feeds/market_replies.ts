import { parseDateTime } from '@/core/dates'
import { plainText } from '@/core/json'
import { parseReal } from '@/core/number_text'
import { listIn, objectIn, readReply, textIn } from '@/core/reply'

/** Closing prices, one for each day. Each line begins with the date, the opening and the closing price. */
export function readGoldPrices(reply: string): readonly number[] {
  const prices = listIn(objectIn(readReply(reply), 'data'), 'klines').flatMap((line) => {
    const [date = '', , close = ''] = plainText(line).split(',')
    const price = parseReal(close) ?? Number.NaN
    return parseDateTime(date) && Number.isFinite(price) ? price : []
  })
  if (prices.length === 0) throw new Error('行情服务暂未返回数据')
  return prices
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
