import { decodeUtf8, encodeUtf8 } from '@/core/bytes'
import { FormatError, readOr } from '@/core/errors'
import { isWhiteSpace } from '@/core/text'

export type BinaryTextMode = 'textToBinary' | 'binaryToText'

export interface BinaryTextResult {
  readonly text: string
  /** Of the text in UTF-8. */
  readonly byteCount: number
}

export function convert(text: string, mode: BinaryTextMode): BinaryTextResult {
  return mode === 'textToBinary' ? encode(text) : decode(text)
}

/** "Hi" → "01001000 01101001" */
export function encode(text: string): BinaryTextResult {
  if (text === '') throw new FormatError('请输入需要转换的文本')
  const bytes = encodeUtf8(text)
  const characters = new Uint8Array(9 * bytes.length - 1).fill(' '.charCodeAt(0))
  for (const [at, byte] of bytes.entries()) {
    for (let bit = 0; bit < 8; bit++) characters[9 * at + bit] = zero + ((byte >> (7 - bit)) & 1)
  }
  return { text: decodeUtf8(characters), byteCount: bytes.length }
}

/** Where the blanks stand doesn't matter. */
export function decode(text: string): BinaryTextResult {
  const bytes = new Uint8Array(Math.ceil(text.length / 8))
  let bits = 0
  for (let at = 0; at < text.length; at++) {
    const unit = text.charCodeAt(at)
    if (isWhiteSpace(unit)) continue
    if (unit !== zero && unit !== one) throw new FormatError('二进制内容只能包含 0、1 和空白分隔符')
    bytes[bits >> 3] = ((bytes[bits >> 3] ?? 0) << 1) | (unit - zero)
    bits++
  }
  if (bits === 0) throw new FormatError('请输入二进制字节序列')
  if (bits % 8) throw new FormatError('每个 UTF-8 字节必须由完整的 8 位二进制组成')
  const byteCount = bits / 8
  return {
    text: readOr('字节序列不是有效的 UTF-8 文本', () => decodeUtf8(bytes.subarray(0, byteCount))),
    byteCount,
  }
}

const [zero = 0, one = 0] = encodeUtf8('01')
