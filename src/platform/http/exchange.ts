import { decodeUtf8 } from '@/core/bytes'
import { FormatError } from '@/core/errors'
import { NetworkError, type RemoteRequest, relayFetch } from './relay_fetch'

/** No answer came in time. */
export class TimeoutError extends NetworkError {}

/** A site answered, with a status that means failure. */
export class HttpError extends Error {
  override readonly name = 'HttpError'

  constructor(
    message: string,
    readonly status: number,
  ) {
    super(message)
  }
}

interface ExchangeRules {
  /** Milliseconds until the head of the answer must be there. */
  readonly headTime: number
  /** Milliseconds that the body may take after it, if not as many. */
  readonly bodyTime?: number
  readonly maxBytes?: number
  readonly tooLarge?: string
  /** Of a longer body gives the beginning, a little more than `maxBytes`, instead of refusing it. */
  readonly cuts?: boolean
  /** Looks at the head before the body is read, and throws to refuse it. */
  readonly checkHead?: (answer: Response) => void
}

interface Exchange {
  readonly answer: Response
  readonly bytes: Uint8Array<ArrayBuffer>
}

/** One request with its whole answer. Its connection never outlives the call. */
export async function exchange(address: string | URL, request: RemoteRequest, rules: ExchangeRules): Promise<Exchange> {
  const { answer, content } = await exchangeFile(address, request, rules)
  return { answer, bytes: new Uint8Array(await content.arrayBuffer()) }
}

/** The same for large files: the browser keeps the content, and the page's memory stays free. */
export async function exchangeFile(
  address: string | URL,
  request: RemoteRequest,
  rules: ExchangeRules,
): Promise<{ readonly answer: Response; readonly content: Blob }> {
  const { signal: outer } = request
  const inner = new AbortController()
  const { signal } = inner
  outer?.throwIfAborted()
  outer?.addEventListener('abort', () => inner.abort(outer.reason), { signal })
  let timer: ReturnType<typeof setTimeout> | undefined
  const allow = (milliseconds: number) => {
    clearTimeout(timer)
    timer = setTimeout(() => inner.abort(new TimeoutError('请求超时，请稍后重试')), milliseconds)
  }

  try {
    allow(rules.headTime)
    const answer = await relayFetch(address, { ...request, signal })
    rules.checkHead?.(answer)
    allow(rules.bodyTime ?? rules.headTime)
    return { answer, content: await readBody(answer, rules) }
  } catch (error) {
    throw signal.aborted ? signal.reason : error
  } finally {
    clearTimeout(timer)
    inner.abort()
  }
}

/** What a page holds of a body before it hands it to the browser, which may lay it on the disk. */
const heldBytes = 8 * 1024 * 1024

async function readBody({ body }: Response, { maxBytes = Infinity, tooLarge, cuts }: ExchangeRules) {
  let parts: (Blob | Uint8Array<ArrayBuffer>)[] = []
  const reader = body?.getReader()
  let size = 0
  let handedOver = 0
  for (;;) {
    const part = await reader?.read().catch(() => {
      throw new NetworkError('连接中断，内容没有收完，请重试')
    })
    if (!part || part.done) break
    size += part.value.length
    parts.push(part.value)
    if (size - handedOver > heldBytes) {
      parts = [new Blob(parts)]
      handedOver = size
    }
    if (size <= maxBytes) continue
    if (!cuts) throw new FormatError(tooLarge ?? '返回内容过大')
    break
  }
  return new Blob(parts)
}

/** Reads an answer as UTF-8 and refuses anything else. A byte order mark is no part of the text. */
export function strictText(bytes: Uint8Array): string {
  return decodeUtf8(bytes).replace(/^\uFEFF/, '')
}
