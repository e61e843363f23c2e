import { Hono } from 'hono'
import { HTTPException } from 'hono/http-exception'
import { type PlainObject, plainObjectsIn } from '@/core/plain_object'
import { provinces } from '@/domain/services/feeds/oil_price'
import { type Ask, send } from './ask'

/** What a litre costs in a province today. Not every one sells every fuel. */
export function oilPrice(ask: Ask): Hono {
  return new Hono().get('/api/v1/vantor/oil-price', async (c) => {
    const province = c.req.query('province') ?? ''
    if (!provinces.includes(province)) throw new HTTPException(404, { message: '没有这个地区的油价' })
    const path = `/v2/fuel-price?region=${encodeURIComponent(province)}`
    return send(c, await ask('FEEDS', { path, read: (text) => pricesOf(JSON.parse(text).data) }))
  })
}

function pricesOf({ items, updated }: PlainObject) {
  const fuels = plainObjectsIn(items)
  /** They are called "92号汽油" or "92#汽油". */
  const priceOf = (grade: number) => {
    const price = fuels.find(({ name }) => Number.parseInt(String(name), 10) === grade)?.price
    return typeof price === 'number' ? price.toFixed(2) : price
  }
  const prices = { p92: priceOf(92), p95: priceOf(95), p98: priceOf(98), p0: priceOf(0) }
  if (Object.values(prices).every((price) => price == null)) throw new Error('no prices')
  return { result: { ...prices, time: updated } }
}
