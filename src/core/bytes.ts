import { FormatError } from './errors'

/** Half a surrogate pair becomes U+FFFD. */
export function encodeUtf8(text: string): Uint8Array<ArrayBuffer> {
  return new TextEncoder().encode(text)
}

/** Refuses malformed bytes instead of replacing them. A leading U+FEFF stays in the text. */
export function decodeUtf8(bytes: Uint8Array): string {
  try {
    return new TextDecoder('utf-8', { fatal: true, ignoreBOM: true }).decode(bytes)
  } catch {
    throw new FormatError('内容不是有效的 UTF-8 文本')
  }
}

/** Two lower-case digits a byte. */
export function toHex(bytes: Uint8Array): string {
  return Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('')
}

/** Digits only, in either case; whoever allows separators removes them first. */
export function fromHex(text: string): Uint8Array<ArrayBuffer> {
  if (text.length % 2 || /[^0-9a-f]/i.test(text)) throw new FormatError('十六进制内容无效')
  return Uint8Array.from({ length: text.length / 2 }, (_, at) => Number.parseInt(text.slice(2 * at, 2 * at + 2), 16))
}

/** The standard alphabet with padding, without line breaks. */
export function toBase64(bytes: Uint8Array): string {
  const step = 3 * 8192
  let text = ''
  for (let at = 0; at < bytes.length; at += step) text += btoa(String.fromCharCode(...bytes.subarray(at, at + step)))
  return text
}

const base64Values = new Uint8Array(128).fill(255)
for (const [value, digit] of [...'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/'].entries()) {
  base64Values[digit.charCodeAt(0)] = value
}
base64Values['-'.charCodeAt(0)] = 62
base64Values['_'.charCodeAt(0)] = 63

/**
 * Complete Base64 by RFC 4648, in the standard or the URL-safe alphabet. Unlike `atob` it refuses white space, a missing
 * "=" and leftover bits, so no two texts mean the same bytes.
 */
export function fromBase64(text: string): Uint8Array<ArrayBuffer> {
  const refuse = () => new FormatError('Base64 内容无效')
  if (text.length % 4) throw refuse()
  const padding = text.endsWith('==') ? 2 : text.endsWith('=') ? 1 : 0
  const bytes = new Uint8Array((text.length / 4) * 3 - padding)
  let buffer = 0
  let bits = 0
  let length = 0
  for (let at = 0; at < text.length - padding; at++) {
    const value = base64Values[text.charCodeAt(at)] ?? 255
    if (value === 255) throw refuse()
    buffer = ((buffer << 6) | value) & 0xffff
    bits += 6
    if (bits >= 8) {
      bits -= 8
      bytes[length++] = buffer >> bits
    }
  }
  if (buffer & ((1 << bits) - 1)) throw refuse()
  return bytes
}
