import { Hono } from 'hono'
import { foreignContent } from '../headers'
import { notSet, SourceFailure } from './ask'
import type { SourceAddresses, SourceName } from './sources'

/** Who answers a path; the voices have one address with a folder for each kind. */
const services: Readonly<Record<string, readonly [name: SourceName, folder?: string]>> = {
  '/api/v1/tools/buyer-show': ['BUYER_SHOW'],
  '/api/v1/vantor/peace-face': ['FACE_CODES'],
  '/api/v1/vantor/quillo-song': ['SPOOF_SONG'],
  '/api/v1/vantor/shadiao-news': ['FUNNY_NEWS'],
  '/ext/free/api/duiren/': ['VOICES', '/duiren/'],
  '/ext/free/api/greentea/': ['VOICES', '/greentea/'],
  '/ext/free/api/media/lines.php': ['MOVIE_LINES'],
  '/ext/free/api/ruozhiba/': ['QUESTIONS'],
  '/ext/free/api/trademark/': ['TRADEMARKS'],
  '/ext/free/api/yujie/': ['VOICES', '/yujie/'],
  '/ext/power/hero/select.php': ['HERO_POWER'],
}

/** The services that the operator brings speak as the pages expect: question and answer pass through unchanged. */
export function broughtServices(addresses: SourceAddresses): Hono {
  const routes = new Hono()
  for (const [path, [name, folder = '']] of Object.entries(services)) {
    routes.get(path, async (c) => {
      const address = addresses[name]
      if (!address) throw notSet(name)
      const target = new URL(address + folder)
      for (const [key, value] of Object.entries(c.req.query())) target.searchParams.set(key, value)
      // It may take as long as the page waits.
      const answer = await fetch(target, { signal: c.req.raw.signal }).catch(() => {
        throw new SourceFailure(name)
      })
      const type = answer.headers.get('content-type')
      const headers = { ...foreignContent, ...(type && { 'Content-Type': type }) }
      return new Response(answer.body, { status: answer.status, headers })
    })
  }
  return routes
}
