import { encodeUtf8 } from '@/core/bytes'
import { bodyText } from './body_text'
import { exchange } from './exchange'
import { NetworkRequestInput } from './network_request_input'

export interface NetworkResponseResult {
  readonly statusCode: number
  readonly reasonPhrase: string
  /** Several values of one name are joined with ", ". */
  readonly headers: Readonly<Record<string, string>>
  readonly body: string
  readonly bytes: Uint8Array<ArrayBuffer>
  /** Whether the body was too long to be taken whole. */
  readonly isCut: boolean
  readonly elapsedMilliseconds: number
}

const maxBytes = 10 * 1024 * 1024

/** Sends a request as the user described it. Every status is a result, and every body; only a missing answer fails. */
export async function send(
  input: NetworkRequestInput,
  { signal }: { readonly signal?: AbortSignal } = {},
): Promise<NetworkResponseResult> {
  const address = NetworkRequestInput.validate(input)
  const { method, headers } = input
  const hasBody = input.body !== '' && method !== 'GET' && method !== 'HEAD'
  // As bytes, since a browser gives a text a content type that the user didn't ask for.
  const body = hasBody ? encodeUtf8(input.body) : undefined

  const start = performance.now()
  const request = { method, headers, body, signal }
  const rules = { headTime: input.timeoutSeconds * 1000, maxBytes, cuts: true }
  const { answer, bytes } = await exchange(address, request, rules)
  return {
    statusCode: answer.status,
    reasonPhrase: answer.statusText,
    headers: joined(answer.headers),
    body: bodyText(bytes, answer.headers.get('content-type') ?? ''),
    bytes,
    isCut: bytes.length > maxBytes,
    elapsedMilliseconds: Math.round(performance.now() - start),
  }
}

function joined(headers: Headers): Record<string, string> {
  return Object.fromEntries([...headers.keys()].map((name) => [name, headers.get(name) ?? '']))
}
