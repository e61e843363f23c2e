import { decodeUtf8, encodeUtf8, fromHex, toHex } from '@/core/bytes'
import { FormatError } from '@/core/errors'

/** Bitcoin's: without characters that look alike. */
const digits = '123456789ABCDEFGHJKLMNPQRSTUVWXYZabcdefghijkmnopqrstuvwxyz'

export function encodeBase58(text: string): string {
  const hex = toHex(encodeUtf8(text))
  const [zeros = ''] = /^(?:00)*/.exec(hex) ?? []
  const number = BigInt(`0x0${hex}`)
  // Each byte takes 1.37 digits.
  const encoded = writeDigits(number, 2 ** Math.ceil(Math.log2(hex.length + 1)))
  return '1'.repeat(zeros.length / 2) + encoded.replace(/^1+/, '')
}

export function decodeBase58(text: string): string {
  if (/[^1-9A-HJ-NP-Za-km-z]/.test(text)) throw new FormatError('Base58 包含无效字符')
  const [zeros = ''] = /^1*/.exec(text) ?? []
  const number = readDigits(text)
  const hex = number ? number.toString(16) : ''
  return decodeUtf8(fromHex('00'.repeat(zeros.length) + hex.padStart(hex.length + (hex.length % 2), '0')))
}

/** As many digits, a power of two. Halving a long number takes far less time than taking off one digit after the other. */
function writeDigits(number: bigint, length: number): string {
  if (length === 1) return digits.charAt(Number(number))
  const half = 58n ** BigInt(length / 2)
  return writeDigits(number / half, length / 2) + writeDigits(number % half, length / 2)
}

function readDigits(text: string): bigint {
  if (text.length <= 1) return BigInt(Math.max(0, digits.indexOf(text)))
  const half = Math.floor(text.length / 2)
  return readDigits(text.slice(0, -half)) * 58n ** BigInt(half) + readDigits(text.slice(-half))
}
