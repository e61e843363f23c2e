import { exchange, TimeoutError } from './exchange'
import { NetworkError } from './relay_fetch'

interface UploadRules {
  /** Milliseconds until all is sent, and then until the answer is there. */
  readonly sendTime: number
  readonly answerTime: number
  /** Hears how much is sent, from 0 to 1. */
  readonly report: (sent: number) => void
  readonly signal?: AbortSignal
}

interface Answer {
  readonly status: number
  readonly text: string
}

/** Sends a form and tells how much of it is sent, which `fetch` can't. Sites that need the relay tell it at the end only. */
export async function uploadForm(address: string, form: FormData, rules: UploadRules): Promise<Answer> {
  if (new URL(address, location.href).origin === location.origin) return sendDirectly(address, form, rules)
  const headTime = rules.sendTime + rules.answerTime
  const { answer, bytes } = await exchange(address, { method: 'POST', body: form, signal: rules.signal }, { headTime })
  rules.report(1)
  return { status: answer.status, text: new TextDecoder().decode(bytes) }
}

function sendDirectly(address: string, form: FormData, { sendTime, answerTime, report, signal }: UploadRules) {
  return new Promise<Answer>((resolve, reject) => {
    signal?.throwIfAborted()
    const request = new XMLHttpRequest()
    let timer: ReturnType<typeof setTimeout> | undefined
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

    signal?.addEventListener('abort', abort)
    request.upload.onprogress = ({ loaded, total }) => total > 0 && report(loaded / total)
    request.upload.onload = () => allow(answerTime)
    request.onerror = () => fail(new NetworkError('无法连接到应用的服务，请检查它是否在运行'))
    request.onload = () => {
      end()
      report(1)
      resolve({ status: request.status, text: request.responseText })
    }
    request.open('POST', address)
    request.setRequestHeader('Accept', 'application/json')
    allow(sendTime)
    request.send(form)
  })
}
