import { type Context, Hono } from 'hono'
import { isPlainObject } from '@/core/plain_object'
import { stocksPath } from '@/domain/services/feeds/market_paths'
import { type Ask, send } from './ask'

/** The shares that rose most, as the market service tells it, by two of its hosts. */
export function stockRanking(ask: Ask): Hono {
  const from = (name: 'STOCKS' | 'STOCKS_COPY') => async (c: Context) =>
    send(c, await ask(name, { path: stocksPath, read: ranking }))
  return new Hono()
    .get('/api/v1/tools/stock-ranking', from('STOCKS'))
    .get('/ext/market/api/qt/clist/get', from('STOCKS_COPY'))
}

/** Unchanged, so that prices keep their digits. */
function ranking(text: string): string {
  const { data } = JSON.parse(text)
  if (!isPlainObject(data) || !Array.isArray(data.diff)) throw new Error('no ranking')
  return text
}
