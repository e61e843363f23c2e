import { type AnswerSource, answerSourceHeader, readAnswerSource } from '@/core/answer_source'
import { exchange, HttpError, strictText } from './exchange'

const attempts = 3
/** Who took longer to fail is silent, and will be so again: people wait for that once. */
const quickFailure = 2000
const maxBytes = 10 * 1024 * 1024

interface TextOptions {
  /** Milliseconds for the head of the answer and again for its body. */
  readonly timeout?: number
  readonly signal?: AbortSignal
}

export interface SourcedText {
  readonly text: string
  /** Whom the service asked, if it did. */
  readonly source: AnswerSource | undefined
}

/** The text at an address. What fails at once is tried three times. */
export async function get(address: string | URL, options?: TextOptions): Promise<string> {
  return (await getWithSource(address, options)).text
}

/** The same for texts that the service has from someone else. */
export async function getWithSource(
  address: string | URL,
  { timeout = 15_000, signal }: TextOptions = {},
): Promise<SourcedText> {
  const request = { headers: { 'user-agent': 'tessel/1.0' }, signal }
  for (let attempt = 1; ; attempt++) {
    const start = performance.now()
    try {
      const { answer, bytes } = await exchange(address, request, { headTime: timeout, maxBytes })
      const { ok, status, headers } = answer
      if (!ok) throw new HttpError(reasonIn(bytes) ?? `服务返回 ${status}`, status)
      return { text: strictText(bytes), source: readAnswerSource(headers.get(answerSourceHeader)) }
    } catch (error) {
      const wasSilent = performance.now() - start > quickFailure
      if (attempt === attempts || wasSilent || signal?.aborted) throw error
    }
  }
}

/** What our services say about a refusal. */
export function reasonIn(bytes: Uint8Array): string | undefined {
  try {
    const { detail } = JSON.parse(strictText(bytes))
    return typeof detail === 'string' && detail ? detail : undefined
  } catch {
    return undefined
  }
}
