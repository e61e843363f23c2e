import { exchange, HttpError, strictText } from './exchange'

const attempts = 3
const maxBytes = 10 * 1024 * 1024

interface TextOptions {
  /** Milliseconds for the head of the answer and again for its body. */
  readonly timeout?: number
  readonly signal?: AbortSignal
}

/** The text at an address. Tries three times before it fails with the last failure. */
export async function get(address: string | URL, { timeout = 15_000, signal }: TextOptions = {}): Promise<string> {
  for (let attempt = 1; ; attempt++) {
    try {
      const request = { headers: { 'user-agent': 'tessel/1.0' }, signal }
      const { bytes } = await exchange(address, request, {
        headTime: timeout,
        maxBytes,
        checkHead({ ok, status }) {
          if (!ok) throw new HttpError(`服务返回 ${status}`, status)
        },
      })
      return strictText(bytes)
    } catch (error) {
      if (attempt === attempts || signal?.aborted) throw error
    }
  }
}
