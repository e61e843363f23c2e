import { FormatError } from '@/core/errors'
import { toUrl } from '@/core/uri'

export interface NetworkRequestInput {
  /** In upper case. */
  readonly method: string
  readonly url: string
  readonly headers: Readonly<Record<string, string>>
  readonly body: string
  readonly timeoutSeconds: number
}

const methods = ['GET', 'POST', 'PUT', 'PATCH', 'DELETE', 'HEAD']

export const NetworkRequestInput = {
  /** The address of a request that can be sent as it is. */
  validate({ url, method, timeoutSeconds }: NetworkRequestInput): URL {
    const text = url.trim()
    const address = toUrl(text)
    // A browser would also take "http:host" and "http:///host", which name no host.
    if (!/^https?:\/\/[^/?#\\]/i.test(text) || !address) {
      throw new FormatError('仅允许完整的 HTTP 或 HTTPS 地址')
    }
    if (!methods.includes(method)) throw new FormatError('不支持该请求方法')
    if (!(timeoutSeconds >= 1 && timeoutSeconds <= 60)) throw new FormatError('超时时间必须在 1 到 60 秒之间')
    return address
  },
}
