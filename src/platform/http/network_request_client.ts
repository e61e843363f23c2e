import { encodeUtf8 } from '@/core/bytes'
import { exchange, strictText } from './exchange'
import { NetworkRequestInput } from './network_request_input'

export interface NetworkResponseResult {
  readonly statusCode: number
  readonly reasonPhrase: string
  /** Several values of one name are joined with ", ". */
  readonly headers: Readonly<Record<string, string>>
  readonly body: string
  readonly elapsedMilliseconds: number
}

/** Sends a request as the user described it. Every status is a result; only a missing or unreadable answer fails. */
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
  const { answer, bytes } = await exchange(address, request, { headTime: input.timeoutSeconds * 1000 })
  return {
    statusCode: answer.status,
    reasonPhrase: answer.statusText,
    headers: joined(answer.headers),
    body: strictText(bytes),
    elapsedMilliseconds: Math.round(performance.now() - start),
  }
}

function joined(headers: Headers): Record<string, string> {
  return Object.fromEntries([...headers.keys()].map((name) => [name, headers.get(name) ?? '']))
}
