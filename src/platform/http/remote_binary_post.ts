import { exchange } from './exchange'

const messages: Readonly<Record<number, string>> = {
  0: '网络连接失败，请检查网络后重试',
  413: '图片过大，请压缩后重试',
  422: '上传内容不是有效图片，请重新选择',
  429: '操作过于频繁，请稍后再试',
  503: '服务暂时不可用，请稍后再试',
}

/** An upload that was answered with a failure. The message is the service's own words where it has some. */
export class RemoteBinaryPostException extends Error {
  constructor(
    readonly statusCode: number,
    readonly body: string,
  ) {
    super(serviceWords(body) ?? messages[statusCode] ?? `上传失败（HTTP ${statusCode}），请稍后重试`)
  }

  override toString(): string {
    return this.message
  }
}

function serviceWords(body: string): string | undefined {
  try {
    const { detail, message, error } = JSON.parse(body)
    const words = detail ?? message ?? error
    return typeof words === 'string' ? words.trim() || undefined : undefined
  } catch {
    return undefined
  }
}

/** Uploads bytes, with the session's token where the service wants one, and gives the text of the answer. */
export async function post(
  address: string | URL,
  bytes: Uint8Array<ArrayBuffer>,
  { token, signal }: { readonly token?: string; readonly signal?: AbortSignal } = {},
): Promise<string> {
  const headers = { 'content-type': 'application/octet-stream', ...(token && { authorization: `Bearer ${token}` }) }
  const request = { method: 'POST', headers, body: bytes, signal }
  const { answer, bytes: body } = await exchange(address, request, { headTime: 140_000, bodyTime: 120_000 })
  const text = new TextDecoder().decode(body)
  if (!answer.ok) throw new RemoteBinaryPostException(answer.status, text)
  return text
}
