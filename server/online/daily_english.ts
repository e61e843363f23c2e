import { Hono } from 'hono'
import { isPlainObject } from '@/core/plain_object'
import { type Ask, send } from './ask'

/** The sentence of the day as its source gives it. */
export function dailyEnglish(ask: Ask): Hono {
  return new Hono().get('/api/v1/tools/daily-english', async (c) =>
    send(c, await ask('ENGLISH', { path: '/weapps/dailyquote/quote/', read: quoteIn })),
  )
}

function quoteIn(text: string): object {
  const quote: unknown = JSON.parse(text)
  if (!isPlainObject(quote) || !quote.content || typeof quote.content !== 'string') throw new Error('no quote')
  return quote
}
