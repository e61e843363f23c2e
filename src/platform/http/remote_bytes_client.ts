import { FormatError } from '@/core/errors'
import { toUrl } from '@/core/uri'
import { exchangeFile, HttpError } from './exchange'
import { isLocalName } from './relay_fetch'
import { reasonIn } from './remote_text_client'

const mebibyte = 1024 * 1024

interface BytesOptions {
  readonly maxBytes?: number
  /** Milliseconds for the head of the answer and again for its body. */
  readonly timeout?: number
  readonly signal?: AbortSignal
}

/** Downloads a file of limited size. */
export async function get(address: string | URL, options?: BytesOptions): Promise<Uint8Array<ArrayBuffer>> {
  return new Uint8Array(await (await getFile(address, options)).arrayBuffer())
}

/** The same for large files: the browser keeps the content. */
export async function getFile(
  address: string | URL,
  { maxBytes = 15 * mebibyte, timeout = 20_000, signal }: BytesOptions = {},
): Promise<Blob> {
  if (!isAllowed(address)) throw new FormatError('仅允许 HTTPS 或本机代理下载')
  const tooLarge = `文件超过 ${Math.floor(maxBytes / mebibyte)} MB 上限，请改用复制地址到 App 内保存或打开原文件`
  const { answer, content } = await exchangeFile(
    address,
    { signal },
    {
      headTime: timeout,
      maxBytes,
      tooLarge,
      checkHead({ ok, headers }) {
        // Why it was refused stands in the body.
        if (!ok) return
        // Sites whose links have run out answer with a page that says so.
        if (/^text\/html/i.test(headers.get('content-type') ?? ''))
          throw new FormatError('这个地址给的是网页，不是文件')
        if (Number(headers.get('content-length')) > maxBytes) throw new FormatError(tooLarge)
      },
    },
  )
  if (answer.ok) return content
  const reason = reasonIn(new Uint8Array(await content.arrayBuffer()))
  throw new HttpError(reason ?? `资源服务返回 ${answer.status}`, answer.status)
}

function isAllowed(address: string | URL): boolean {
  const url = toUrl(address)
  return url?.protocol === 'https:' || (url?.protocol === 'http:' && isLocalName(url))
}
