import { FormatError } from '@/core/errors'
import { isOnline } from '../online'

/** A request that got no answer. The message is the text that the user reads. */
export class NetworkError extends Error {
  override readonly name = 'NetworkError'

  constructor(
    message: string,
    /** The browser may have kept the answer from the page, because the site doesn't allow pages of others to read it. */
    readonly blocked = false,
  ) {
    super(message)
  }
}

export interface RemoteRequest {
  readonly method?: string
  /** Any header, also those that a page can't set itself, such as user-agent, cookie and referer. */
  readonly headers?: Readonly<Record<string, string>>
  readonly body?: string | Uint8Array<ArrayBuffer> | Blob | FormData | URLSearchParams
  readonly signal?: AbortSignal
}

/**
 * `fetch` for any site. Browsers keep most answers of other sites from a page, so the local server passes these
 * requests on. Where the page was not served by it, they go out directly.
 */
export async function relayFetch(address: string | URL, request: RemoteRequest = {}): Promise<Response> {
  const page = globalThis.document
  const url = new URL(address, page?.baseURI)
  if (page && url.origin === new URL(page.baseURI).origin) return fetchOwn(url, request)
  return page && tokenOf(page) && !isLocalName(url) ? fetchFollowing(url, request) : fetchDirectly(url, request)
}

/** What the local server writes into its page, so that only this may use the relay. */
function tokenOf(page: Document): string {
  return page.querySelector<HTMLMetaElement>('meta[name="relay-token"]')?.content ?? ''
}

/** Whether an address names this very device, which the relay never reaches. */
export function isLocalName({ hostname }: URL): boolean {
  return hostname === 'localhost' || hostname === '127.0.0.1'
}

function fetchOwn(url: URL, request: RemoteRequest): Promise<Response> {
  return fetchOr(noOwnAnswer, url, request)
}

/** Why the app's own server gave no answer. */
export function noOwnAnswer(): NetworkError {
  return new NetworkError(isOnline() ? '无法连接到应用的服务，请检查它是否在运行' : '当前没有网络，请连接后重试')
}

function fetchDirectly(url: URL, request: RemoteRequest): Promise<Response> {
  const failure = () => new NetworkError('无法连接：网络已断开，或者网站不允许浏览器直接访问', true)
  return fetchOr(failure, url, request)
}

async function fetchOr(failure: () => NetworkError, url: URL, request: RemoteRequest): Promise<Response> {
  const headers = readHeaders(request)
  // The browser sends its own; asking for another makes some sites refuse.
  headers.delete('user-agent')
  try {
    return await fetch(url, { ...request, headers, cache: 'no-store' })
  } catch {
    request.signal?.throwIfAborted()
    throw failure()
  }
}

const mostRedirects = 20

async function fetchFollowing(url: URL, request: RemoteRequest): Promise<Response> {
  let step = { url, method: request.method ?? 'GET', headers: readHeaders(request), body: request.body }
  for (let count = 0; count <= mostRedirects; count++) {
    const answer = await fetchOnce(step, request.signal)
    const target = answer.headers.get('location')
    if (!target || ![301, 302, 303, 307, 308].includes(answer.status)) return answer
    await answer.body?.cancel()
    step = redirected(step, answer.status, new URL(target, step.url))
  }
  throw new NetworkError('无法打开：网站的跳转次数过多')
}

interface Step {
  readonly url: URL
  readonly method: string
  readonly headers: Headers
  readonly body: RemoteRequest['body']
}

/** The next request after a redirect, by the rules of browsers. */
function redirected(step: Step, status: number, url: URL): Step {
  const headers = new Headers(step.headers)
  if (url.origin !== step.url.origin) for (const name of ['authorization', 'cookie']) headers.delete(name)
  const becomesGet = status === 303 ? step.method !== 'HEAD' : status < 303 && step.method === 'POST'
  if (!becomesGet) return { ...step, url, headers }
  headers.delete('content-type')
  return { url, method: 'GET', headers, body: undefined }
}

async function fetchOnce({ url, method, headers, body }: Step, signal?: AbortSignal): Promise<Response> {
  const request = { url: url.href, method, headers: Object.fromEntries(headers) }
  const ask = () =>
    fetchOwn(new URL('/relay', document.baseURI), {
      method: 'POST',
      headers: { 'relay-token': tokenOf(document), 'relay-request': encodeURIComponent(JSON.stringify(request)) },
      body,
      signal,
    })
  let answer = await ask()
  if (answer.status === 401 && (await renewToken(signal))) answer = await ask()
  const head = answer.headers.get('relay-answer')
  // The server refuses too long a head before the relay sees it, and without a word.
  if (!head) throw new NetworkError((await answer.text()) || '请求的地址或请求头太长，请缩短后重试')
  return withHead(answer, url, JSON.parse(decodeURIComponent(head)))
}

/** A page that was kept on the device may have an old token. Tells whether the server's own page has another one. */
async function renewToken(signal?: AbortSignal): Promise<boolean> {
  const answer = await fetchOwn(new URL('/', document.baseURI), { signal })
  const token = tokenOf(new DOMParser().parseFromString(await answer.text(), 'text/html'))
  if (!token || token === tokenOf(document)) return false
  document.querySelector('meta[name="relay-token"]')?.setAttribute('content', token)
  return true
}

interface AnswerHead {
  readonly status: number
  readonly reason: string
  readonly headers: readonly (readonly [name: string, value: string | readonly string[]])[]
}

/** The site's answer with its own head in place of the relay's. A `Response` can't be built with every status and header. */
function withHead(answer: Response, url: URL, { status, reason, headers }: AnswerHead): Response {
  const own = new Headers(
    headers.flatMap(([name, values]) => [values].flat().map((value): [string, string] => [name, value])),
  )
  const head = { status, statusText: reason, ok: status >= 200 && status < 300, url: url.href, headers: own }
  return Object.defineProperties(answer, Object.getOwnPropertyDescriptors(head))
}

function readHeaders({ headers }: RemoteRequest): Headers {
  try {
    return new Headers(headers)
  } catch {
    throw new FormatError('请求头的名称或内容含有不允许的字符')
  }
}
