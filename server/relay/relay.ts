import { timingSafeEqual } from 'node:crypto'
import { Readable } from 'node:stream'
import type { ReadableStream } from 'node:stream/web'
import { type Context, Hono, type MiddlewareHandler } from 'hono'
import { type Dispatcher, request } from 'undici'
import { answerBody } from '../answer_body'
import { askOutside } from '../visitor_turns'
import { fewNotes } from './follow'
import { type AddressRule, guardedAgent, isPublicAddress } from './guarded_agent'

export interface RelayOptions {
  /** Only pages that were given this text may use the relay. Nobody may while it is empty. */
  readonly token: string
  /** Which IP addresses may be reached; the public ones unless a test says otherwise. */
  readonly isAllowed?: AddressRule
}

interface RelayedRequest {
  readonly url: string
  readonly method: string
  readonly headers: Readonly<Record<string, string>>
}

const maxBytes = 512 * 1024 * 1024
const maxTime = 10 * 60_000

class TooLarge extends Error {
  readonly code = 'TOO_LARGE'
}

/** Headers that belong to one connection. The relay and the other server each have their own. */
const connectionHeaders = new Set(
  'connection content-length expect host keep-alive te trailer transfer-encoding upgrade'.split(' '),
)

/**
 * Passes a page's request on to another site, which a browser would not let the page read. The request and the head of
 * the answer travel as JSON in one header each, so no cookie that the browser holds goes along. Redirects
 * are answered like everything else: the page asks again, and the new address is checked again.
 */
export function relay({ token, isAllowed = isPublicAddress }: RelayOptions): Hono {
  const dispatcher = guardedAgent(isAllowed, {
    maxResponseSize: maxBytes,
    headersTimeout: 150_000,
    bodyTimeout: 60_000,
  })

  const ownPageOnly: MiddlewareHandler = async (c, next) =>
    isOwnPage(c, token) ? next() : c.text('页面已过期，请刷新后重试', 401)

  return new Hono().post('/relay', ownPageOnly, async (c) => {
    const relayed = readRequest(c.req.header('relay-request'))
    if (!relayed) return c.text('仅支持 HTTP 和 HTTPS 地址', 400)
    const { body, signal } = c.req.raw
    try {
      if (Number(c.req.header('content-length')) > maxBytes) throw new TooLarge()
      const answer = await askOutside(() =>
        request(relayed.url, {
          dispatcher,
          onInfo: fewNotes(),
          method: relayed.method as Dispatcher.HttpMethod,
          headers: headersToSend(c, relayed),
          body: body && Readable.from(limited(body as ReadableStream<Uint8Array>)),
          signal: AbortSignal.any([signal, AbortSignal.timeout(maxTime)]),
        }),
      )
      return passOn(answer, relayed.method)
    } catch (error) {
      const [status, text] = failure(error)
      return c.text(text, status)
    }
  })
}

/** Passes a body on as it comes, whether it says how long it is or not. */
async function* limited(body: ReadableStream<Uint8Array>): AsyncGenerator<Uint8Array> {
  let size = 0
  for await (const part of body) {
    size += part.length
    if (size > maxBytes) throw new TooLarge()
    yield part
  }
}

function isOwnPage(c: Context, token: string): boolean {
  const given = Buffer.from(c.req.header('relay-token') ?? '')
  const expected = Buffer.from(token)
  return token !== '' && given.length === expected.length && timingSafeEqual(given, expected)
}

function readRequest(header = ''): RelayedRequest | undefined {
  try {
    const { url, method, headers } = JSON.parse(decodeURIComponent(header))
    return /^https?:$/.test(new URL(url).protocol) ? { url, method, headers } : undefined
  } catch {
    return undefined
  }
}

/** What the browser says of itself and of the body; the page's own headers come before it. */
const browserHeaders = ['accept', 'accept-encoding', 'content-length', 'content-type', 'user-agent']

function headersToSend(c: Context, relayed: RelayedRequest): Record<string, string> {
  const ofBrowser = browserHeaders.flatMap((name) => {
    const value = c.req.header(name)
    return value === undefined ? [] : [[name, value]]
  })
  const given = Object.entries(relayed.headers).map(([name, value]) => [name.toLowerCase(), value] as const)
  const ofPage = given.filter(([name]) => !isConnectionHeader(name))
  return Object.fromEntries([...ofBrowser, ...ofPage])
}

function isConnectionHeader(name: string): boolean {
  return connectionHeaders.has(name) || name.startsWith('proxy-')
}

function passOn(answer: Dispatcher.ResponseData, method: string): Response {
  const { statusCode: status, statusText: reason, body } = answer
  const all = Object.entries(answer.headers)
  const head = {
    status,
    reason,
    headers: all.filter(([name]) => !isConnectionHeader(name) || name === 'content-length'),
  }
  const encoding = method === 'HEAD' ? [] : all.filter(([name]) => name === 'content-encoding')
  return new Response(answerBody(body), {
    headers: {
      // The browser unpacks the body; everything else is for the page alone.
      ...Object.fromEntries(encoding as [string, string][]),
      'relay-answer': encodeURIComponent(JSON.stringify(head)),
      'content-type': 'application/octet-stream',
      'cache-control': 'no-store',
    },
  })
}

const failures: readonly [RegExp, 400 | 403 | 413 | 502 | 504, string][] = [
  [/TOO_LARGE/, 413, '提交的内容不能超过 512 MB'],
  [/ADDRESS_REFUSED/, 403, '不能访问本机或内网地址'],
  [/INVALID_ARG/, 400, '请求方法或请求头无效'],
  [/TIMEOUT|ETIMEDOUT/i, 504, '网站响应超时，请稍后重试'],
  [/ENOTFOUND|EAI_AGAIN/, 502, '无法找到这个网站，请检查地址和网络'],
  [/CERT|VERIFY|TLS|SSL/, 502, '无法确认网站的安全证书'],
]

/** What a request that brought no answer is answered with. */
export function failure(error: unknown): readonly [400 | 403 | 413 | 502 | 504, string] {
  const { code, name } = error as { code?: string; name?: string }
  const known = failures.find(([pattern]) => pattern.test(`${code} ${name}`))
  return known ? [known[1], known[2]] : [502, '无法连接到这个网站，请稍后重试']
}
