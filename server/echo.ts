import { Hono } from 'hono'
import { shortBody } from './requests'

/** Tells a request what it was, for whoever tries out requests. */
export function echo(): Hono {
  return new Hono().all('/echo/*', shortBody, async (c) =>
    c.json({
      method: c.req.method,
      url: c.req.url,
      args: c.req.query(),
      headers: c.req.header(),
      data: await c.req.text(),
    }),
  )
}
