import { exchange, TimeoutError } from './exchange'
import { noOwnAnswer } from './relay_fetch'

interface UploadRules {
  readonly headers?: Readonly<Record<string, string>>
  /** Milliseconds until the answer is there, once all is sent. */
  readonly answerTime: number
  /** Hears how much is sent, from 0 to 1. */
  readonly report?: (sent: number) => void
  /** Hears that the call waits for its turn, or that the work goes on. Waiting takes none of its time. */
  readonly hear?: (state: CallState) => void
  readonly signal?: AbortSignal
}

export type CallState = 'waiting' | 'working'

/** An upload may take as long as it moves. */
const longestPause = 60_000
/** Where it can't be seen whether it moves. */
const longestUpload = 600_000

interface Answer {
  readonly status: number
  readonly text: string
}

/** Sends a form and tells how much of it is sent, which `fetch` can't. Sites that need the relay tell it at the end only. */
export async function uploadForm(address: string, form: FormData, rules: UploadRules): Promise<Answer> {
  const headers = { Accept: 'application/json', ...rules.headers }
  if (new URL(address, location.href).origin === location.origin)
    return sendDirectly(address, form, { ...rules, headers })
  const { answerTime, report, hear, signal } = rules
  hear?.('working')
  const headTime = longestUpload + answerTime
  const request = { method: 'POST', headers, body: form, signal }
  const { answer, bytes } = await exchange(address, request, { headTime, bodyTime: answerTime })
  report?.(1)
  return { status: answer.status, text: new TextDecoder().decode(bytes) }
}

function sendDirectly(address: string, form: FormData, { headers, answerTime, report, hear, signal }: UploadRules) {
  return new Promise<Answer>((resolve, reject) => {
    signal?.throwIfAborted()
    const request = new XMLHttpRequest()
    let timer: ReturnType<typeof setTimeout> | undefined
    let state: CallState | undefined
    const end = () => {
      clearTimeout(timer)
      signal?.removeEventListener('abort', abort)
    }
    const fail = (error: unknown) => {
      end()
      reject(error)
      request.abort()
    }
    const abort = () => fail(signal?.reason)
    const allow = (milliseconds: number) => {
      clearTimeout(timer)
      timer = setTimeout(() => fail(new TimeoutError('请求超时，请稍后重试')), milliseconds)
    }

    const tell = (next: CallState) => {
      allow(answerTime)
      if (next !== state) hear?.(next)
      state = next
    }

    signal?.addEventListener('abort', abort)
    request.upload.onprogress = ({ loaded, total }) => {
      allow(longestPause)
      if (total > 0) report?.(loaded / total)
    }
    request.upload.onload = () => tell('working')
    // Before a reply that is long in coming the server sends blanks: spaces while the call waits, then line ends.
    request.onprogress = () => {
      const last = request.responseText.slice(-1)
      if (last === ' ') tell('waiting')
      else if (state === 'waiting') tell('working')
    }
    request.onerror = () => fail(noOwnAnswer())
    request.onload = () => {
      end()
      report?.(1)
      resolve({ status: request.status, text: request.responseText })
    }
    request.open('POST', address)
    for (const [name, value] of Object.entries(headers ?? {})) request.setRequestHeader(name, value)
    allow(longestPause)
    request.send(form)
  })
}
