import { Hono } from 'hono'
import { isPlainObject } from '@/core/plain_object'
import { goldPath } from '@/domain/services/feeds/market_paths'
import { type Ask, send } from './ask'

const mostDays = 120
const form = { 'content-type': 'application/x-www-form-urlencoded' }

/**
 * What gold cost day by day: from the exchange, and from a market service as the second line. Each answer has the most days
 * that a page asks for, so that the one kept does for all of them.
 */
export function goldPrices(ask: Ask): Hono {
  const routes = new Hono()

  routes.get('/api/v1/tools/gold-kline', async (c) => {
    const request = { method: 'POST', headers: form, body: 'instid=Au99.99' }
    const read = (text: string) => newest(c.req.query('days'), daysOfExchange(JSON.parse(text)))
    return send(c, await ask('GOLD', { path: '/graph/Dailyhq', request, read }))
  })

  routes.get('/ext/market/api/qt/stock/kline/get', async (c) => {
    const read = (text: string) => newest(c.req.query('lmt'), JSON.parse(text).data.klines)
    return send(c, await ask('GOLD_COPY', { path: goldPath(mostDays), read }))
  })

  return routes
}

/** Each day as "2026-08-03,open,close,high,low,". Days without a trade have zeros. */
function newest(count = '', days: unknown) {
  const traded = Array.isArray(days)
    ? days.filter((day) => Number(/^\d{4}-\d\d-\d\d,[\d.]+,([\d.]+),/.exec(day)?.[1]) > 0)
    : []
  if (traded.length === 0) throw new Error('no prices')
  return { data: { klines: traded.slice(-Math.min(Number(count) || 30, mostDays)) } }
}

function daysOfExchange(reply: unknown) {
  const rows = isPlainObject(reply) && Array.isArray(reply.time) ? reply.time.filter(Array.isArray) : []
  return rows.map(([date, open, close, low, high]) => [date, open, close, high, low, ''].join())
}
