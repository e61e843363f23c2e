import { relayFetch } from './http/relay_fetch'

/** Whether a site lets its pages be shown inside ours. A frame itself never tells. */
export type Framing = 'allowed' | 'refused' | 'unreachable'

export async function readFraming(url: URL, signal: AbortSignal): Promise<Framing> {
  // Browsers load no plain http inside https.
  if (location.protocol === 'https:' && url.protocol === 'http:') return 'refused'
  // What the server can't reach, the browser often can; a frame tells neither a page from the browser's own error.
  const answersBrowser = fetch(url, { method: 'HEAD', mode: 'no-cors', signal }).then(
    () => true,
    () => false,
  )
  try {
    const { headers } = await relayFetch(url, {
      method: 'HEAD',
      headers: { 'user-agent': navigator.userAgent },
      signal,
    })
    return allowsFraming(headers, url.origin, location.origin) ? 'allowed' : 'refused'
  } catch {
    return (await answersBrowser) ? 'allowed' : 'unreachable'
  }
}

/** By the rules of browsers: `frame-ancestors` counts where it is given, else `X-Frame-Options`. */
export function allowsFraming(headers: Headers, siteOrigin: string, ownOrigin: string): boolean {
  const isOwn = siteOrigin === ownOrigin
  const rules = (headers.get('content-security-policy') ?? '').matchAll(/(?:^|[;,])\s*frame-ancestors([^;,]*)/gi)
  const ancestors = [...rules].map(([, sources = '']) => sources.trim().toLowerCase().split(/\s+/))
  if (ancestors.length > 0) {
    const { protocol, host } = new URL(ownOrigin)
    const matching = new Set(['*', 'http:', protocol, host, ownOrigin, ...(isOwn ? ["'self'"] : [])])
    return ancestors.every((sources) => sources.some((source) => matching.has(source)))
  }
  const option = headers.get('x-frame-options') ?? ''
  return !/deny/i.test(option) && (isOwn || !/sameorigin/i.test(option))
}
