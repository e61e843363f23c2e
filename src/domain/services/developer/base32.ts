import { decodeUtf8, encodeUtf8 } from '@/core/bytes'
import { FormatError } from '@/core/errors'
import { withoutWhiteSpace } from '@/core/text'

/** RFC 4648, section 6 */
const digits = 'ABCDEFGHIJKLMNOPQRSTUVWXYZ234567'

export function encodeBase32(text: string): string {
  const bytes = encodeUtf8(text)
  const encoded = new Uint8Array(8 * Math.ceil(bytes.length / 5)).fill('='.charCodeAt(0))
  let buffer = 0
  let bits = 0
  let length = 0
  const emit = (value: number) => {
    encoded[length++] = digits.charCodeAt(value & 31)
  }
  for (const byte of bytes) {
    buffer = ((buffer << 8) | byte) & 0xfff
    bits += 8
    for (; bits >= 5; bits -= 5) emit(buffer >> (bits - 5))
  }
  if (bits > 0) emit(buffer << (5 - bits))
  return decodeUtf8(encoded)
}

export function decodeBase32(text: string): string {
  return decodeUtf8(decodeBase32Bytes(text))
}

/** In either case, with blanks and "=" wherever they stand: so people copy the keys of their accounts. */
export function decodeBase32Bytes(text: string): Uint8Array<ArrayBuffer> {
  const encoded = withoutWhiteSpace(text).toUpperCase().replaceAll('=', '')
  if (/[^A-Z2-7]/.test(encoded)) throw new FormatError('Base32 包含无效字符')
  const bytes = new Uint8Array(Math.floor((encoded.length * 5) / 8))
  let buffer = 0
  let bits = 0
  let length = 0
  for (let at = 0; at < encoded.length; at++) {
    buffer = ((buffer << 5) | digits.indexOf(encoded.charAt(at))) & 0xfff
    bits += 5
    if (bits >= 8) {
      bits -= 8
      bytes[length++] = buffer >> bits
    }
  }
  return bytes
}
