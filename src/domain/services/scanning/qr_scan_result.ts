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
