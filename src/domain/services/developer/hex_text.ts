import { decodeText, encodeUtf8, fromHex, toHex } from '@/core/bytes'
import { readOr } from '@/core/errors'
import { withoutWhiteSpace } from '@/core/text'

export function encodeHex(text: string): string {
  return toHex(encodeUtf8(text))
}

/**
 * The bytes may be separated by white space, ":", "-" or ",", also in a program's list, and each may be marked as in "\\xe4",
 * "0xe4" and "%e4".
 */
export function decodeHex(text: string): string {
  const digits = withoutWhiteSpace(text.replace(/\\x|(?<![\da-f])0x|[,:;%{}[\]-]/gi, ''))
  return decodeText(readOr('Hex 必须由偶数个十六进制字符组成', () => fromHex(digits)))
}
