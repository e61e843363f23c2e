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

/** A part of the data without copying it. Fails with a RangeError when the data ends within it. */
export function bytesOf({ buffer, byteOffset }: ArrayBufferView, from: number, to: number): Uint8Array {
  return new Uint8Array(buffer, byteOffset + from, to - from)
}

/** What the letters of a file's marks say, one a byte; less where the data ends. */
export function textAt({ buffer, byteOffset, byteLength }: ArrayBufferView, at: number, length: number): string {
  return String.fromCharCode(...new Uint8Array(buffer, byteOffset, byteLength).subarray(at, at + length))
}

const marks = { 'utf-16le': [0xff, 0xfe], 'utf-16be': [0xfe, 0xff] }

/** All parts one after the other. */
export function joinBytes(parts: readonly Uint8Array[]): Uint8Array<ArrayBuffer> {
  const whole = new Uint8Array(parts.reduce((sum, { length }) => sum + length, 0))
  let at = 0
  for (const part of parts) {
    whole.set(part, at)
    at += part.length
  }
  return whole
}

/** The encoding that a text's mark names; UTF-8 goes without. */
export function markedEncoding(bytes: Uint8Array): string | undefined {
  return Object.entries(marks).find(([, mark]) => mark.every((byte, at) => byte === bytes[at]))?.[0]
}

/**
 * A text in UTF-8, or in the Chinese code of Windows, where the bytes of pictures also read as characters, but not as those
 * of a text.
 */
export function decodeText(bytes: Uint8Array): string {
  try {
    return decodeUtf8(bytes)
  } catch (error) {
    try {
      const text = new TextDecoder(markedEncoding(bytes) ?? 'gb18030', { fatal: true }).decode(bytes)
      // biome-ignore lint/suspicious/noControlCharactersInRegex: they are what is looked for
      if (!/[\0-\x08\x0e-\x1f]/.test(text)) return text
    } catch {}
    throw error
  }
}

// Digits are written as bytes and become a text at the end: joining as many small texts takes ten times as long.
const hexDigits = encodeUtf8('0123456789abcdef')
const base64Digits = encodeUtf8('ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/')

/** Two lower-case digits a byte. */
export function toHex(bytes: Uint8Array): string {
  const digits = new Uint8Array(2 * bytes.length)
  let to = 0
  for (const byte of bytes) {
    digits[to++] = hexDigits[byte >> 4] as number
    digits[to++] = hexDigits[byte & 15] as number
  }
  return decodeUtf8(digits)
}

/** Digits only, in either case; whoever allows separators removes them first. */
export function fromHex(text: string): Uint8Array<ArrayBuffer> {
  if (text.length % 2 || /[^0-9a-f]/i.test(text)) throw new FormatError('十六进制内容无效')
  return Uint8Array.from({ length: text.length / 2 }, (_, at) => Number.parseInt(text.slice(2 * at, 2 * at + 2), 16))
}

/** The standard alphabet with padding, without line breaks. */
export function toBase64(bytes: Uint8Array): string {
  const digits = new Uint8Array(4 * Math.ceil(bytes.length / 3))
  let to = 0
  for (let at = 0; at < bytes.length; at += 3) {
    const group = ((bytes[at] ?? 0) << 16) | ((bytes[at + 1] ?? 0) << 8) | (bytes[at + 2] ?? 0)
    for (let shift = 18; shift >= 0; shift -= 6) digits[to++] = base64Digits[(group >> shift) & 63] as number
  }
  return decodeUtf8(digits.fill('='.charCodeAt(0), Math.ceil((4 * bytes.length) / 3)))
}

/** As keys and certificates are handed on. */
export function toPem(label: string, der: Uint8Array): string {
  const lines = toBase64(der).match(/.{1,64}/g) ?? []
  return [`-----BEGIN ${label}-----`, ...lines, `-----END ${label}-----`].join('\n')
}

const base64Values = new Uint8Array(128).fill(255)
for (const [value, digit] of base64Digits.entries()) base64Values[digit] = value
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
