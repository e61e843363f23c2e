import type { Point } from './qr_points'

export interface QrScanResult {
  readonly text: string
  readonly type: QrContentType
  /** Of the picked picture. */
  readonly imageWidth: number
  readonly imageHeight: number
  /** 1 to 40: how large the code is. */
  readonly qrVersion: number
  readonly points: readonly Point[]
}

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
