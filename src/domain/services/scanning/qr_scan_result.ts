import type { Point } from './projection'

export interface QrScanResult {
  readonly text: string
  readonly type: QrContentType
  /** Of the picked picture. */
  readonly imageWidth: number
  readonly imageHeight: number
  readonly qrVersion: QrVersion
  readonly points: readonly Point[]
}

/** How large the code is: 1 to 40, and M1 to M4 of the small kind with a single mark. */
export type QrVersion = number | `M${number}`

export type QrContentType = (typeof types)[number][1] | '文本'

const types = [
  [/^https?:\/\//i, '网址'],
  [/^wifi:/i, 'Wi-Fi 配置'],
  [/^mailto:/i, '电子邮件'],
  [/^tel:/i, '电话号码'],
  [/^begin:vcard/i, '联系人'],
] as const

export function typeOf(text: string): QrContentType {
  return types.find(([start]) => start.test(text))?.[1] ?? '文本'
}

interface ReadCode {
  readonly text: string
  readonly bytes: Uint8Array
  /** The code itself says how its text is written. */
  readonly hasECI: boolean
}

/**
 * Many Chinese codes hold GBK without saying so. Readers take it for western letters or short Japanese ones: "ÄãºÃ" is
 * "你好".
 */
export function textOf({ text, bytes, hasECI }: ReadCode): string {
  const hasHanzi = bytes.some((byte, at) => byte >= 0xb0 && byte <= 0xf7 && (bytes[at + 1] ?? 0) >= 0xa1)
  if (hasECI || !hasHanzi || !/[\x80-\xff\uff61-\uff9f]/.test(text)) return text
  return decoded(bytes, 'utf-8') ?? decoded(bytes, 'gb18030') ?? text
}

function decoded(bytes: Uint8Array, encoding: string): string | undefined {
  try {
    return new TextDecoder(encoding, { fatal: true }).decode(bytes)
  } catch {
    return undefined
  }
}

/** The result as it is exported. */
export function toJson({ points, ...result }: QrScanResult): string {
  const rounded = (value: number) => Math.round(value * 100) / 100
  return JSON.stringify({ ...result, points: points.map(({ x, y }) => ({ x: rounded(x), y: rounded(y) })) }, null, 2)
}

/** "刚刚", "5 分钟前", and from an hour on the date and time. */
export function agoText(time: Date, now: Date): string {
  const minutes = Math.floor((now.getTime() - time.getTime()) / 60_000)
  if (minutes < 1) return '刚刚'
  if (minutes < 60) return `${minutes} 分钟前`
  const [hour, minute] = [time.getHours(), time.getMinutes()].map((part) => String(part).padStart(2, '0'))
  return `${time.getMonth() + 1}/${time.getDate()} ${hour}:${minute}`
}
