import { Hono } from 'hono'
import { HTTPException } from 'hono/http-exception'
import { clientAddress } from '../requests'
import { type Ask, SourceFailure } from './ask'
import { type FindMedia, linkIn } from './published_media'
import type { SourceAddresses } from './sources'

/** A page that hears nothing for 8 seconds is a page that doesn't work. */
const patience = 7500

/** What lies behind a share link of a short video: the operator's service knows, or else the page at the link. */
export function shareLinks(ask: Ask, { VIDEO_PARSE }: SourceAddresses, findMedia: FindMedia): Hono {
  return new Hono().get('/api/v1/vantor/vantor-function', async (c) => {
    const url = linkIn(c.req.query('url') ?? '')
    if (!VIDEO_PARSE) {
      const found = await findMedia(url, clientAddress(c))
      return c.json({ data: 'code' in found ? { code: found.code, msg: found.message } : { code: 200, data: found } })
    }
    const path = `?${new URLSearchParams({ kind: c.req.query('kind') ?? 'video', url })}`
    try {
      const { answer } = await ask('VIDEO_PARSE', { path, read: jsonOf, stored: false, patience })
      return c.body(answer, 200, { 'Content-Type': 'application/json' })
    } catch (error) {
      // The page tells a service that has had enough from one that is down.
      if (!(error instanceof SourceFailure) || !error.answered) throw error
      throw new HTTPException(error.answered as 429, { message: error.message })
    }
  })
}

function jsonOf(text: string): string {
  JSON.parse(text)
  return text
}
