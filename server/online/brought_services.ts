import { Hono } from 'hono'
import type { StatusCode } from 'hono/utils/http-status'
import { foreignContent } from '../headers'
import { leaveTurn } from '../visitor_turns'
import { type Ask, askSource, joined, notSet, SourceFailure } from './ask'
import type { SourceAddresses, SourceName } from './sources'

/** A page that hears nothing for 8 seconds is a page that doesn't work. */
const usualPatience = 6000

/** Who answers a path with a text, and how many milliseconds it may take if not as many as usual. */
const texts: Readonly<Record<string, readonly [name: SourceName, patience?: number]>> = {
  '/api/v1/tools/buyer-show': ['BUYER_SHOW'],
  '/api/v1/vantor/peace-face': ['FACE_CODES'],
  '/api/v1/vantor/shadiao-news': ['FUNNY_NEWS'],
  // It sleeps while nobody asks, and is slow to wake up.
  '/ext/free/api/media/lines.php': ['MOVIE_LINES', 30_000],
  '/ext/free/api/ruozhiba/': ['QUESTIONS'],
  '/ext/free/api/trademark/': ['TRADEMARKS'],
  '/ext/power/hero/select.php': ['HERO_POWER'],
}

/** Who answers a path with a sound; the voices have one address with a folder for each kind. */
const sounds: Readonly<Record<string, readonly [name: SourceName, folder?: string]>> = {
  '/api/v1/vantor/quillo-song': ['SPOOF_SONG'],
  '/ext/free/api/duiren/': ['VOICES', '/duiren/'],
  '/ext/free/api/greentea/': ['VOICES', '/greentea/'],
  '/ext/free/api/yujie/': ['VOICES', '/yujie/'],
}

/** The services that the operator brings speak as the pages expect: question and answer pass through unchanged. */
export function broughtServices(ask: Ask, addresses: SourceAddresses): Hono {
  const routes = new Hono()
  routes.onError((error, c) => {
    if (error instanceof SourceFailure && error.answered) return c.body(null, error.answered as StatusCode)
    throw error
  })

  for (const [path, [name, patience = usualPatience]] of Object.entries(texts)) {
    routes.get(path, async (c) => {
      const query = new URLSearchParams(c.req.query()).toString()
      const question = { path: query && `?${query}`, read: (text: string) => text, stored: false, patience } as const
      return c.text((await ask(name, question)).answer, 200, foreignContent)
    })
  }

  for (const [path, [name, folder = '']] of Object.entries(sounds)) {
    routes.get(path, async (c) => {
      const address = addresses[name]
      if (!address) throw notSet(name)
      leaveTurn()
      const silence = new AbortController()
      const timer = setTimeout(() => silence.abort(), usualPatience)
      const signal = AbortSignal.any([c.req.raw.signal, silence.signal])
      const answer = await askSource(name, joined(address, folder), signal)
        .catch((error) => {
          throw error instanceof SourceFailure ? error : new SourceFailure(name)
        })
        // Once it speaks, a long song may take its time.
        .finally(() => clearTimeout(timer))
      const type = answer.headers.get('content-type')
      const headers = { ...foreignContent, ...(type && { 'Content-Type': type }) }
      return new Response(answer.body as BodyInit | null, { headers })
    })
  }
  return routes
}
