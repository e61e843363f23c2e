import { decodeUtf8, encodeUtf8, fromHex, toHex } from '@/core/bytes'
import { readOr } from '@/core/errors'

export function encodeHex(text: string): string {
  return toHex(encodeUtf8(text))
}

/** The bytes may be separated by white space, ":" or "-". */
export function decodeHex(text: string): string {
  const digits = text.replace(/[\s\u0085:-]+/g, '')
  return decodeUtf8(readOr('Hex 必须由偶数个十六进制字符组成', () => fromHex(digits)))
}
