import { hmac } from '@noble/hashes/hmac.js'
import { sha1 } from '@noble/hashes/legacy.js'
import { FormatError } from '@/core/errors'
import { trim } from '@/core/text'
import { queryParameters } from '@/core/uri'
import { decodeBase32Bytes } from './base32'

const period = 30_000

/** RFC 6238 with SHA-1 and six digits, as most sites use it. Some write their keys in groups with hyphens. */
export function totp(secret: string, now = Date.now()): string {
  const counter = new DataView(new ArrayBuffer(8))
  counter.setBigUint64(0, BigInt(Math.floor(now / period)))
  const key = decodeBase32Bytes(keyIn(trim(secret)).replace(/[-–—]/g, ''))
  if (key.length === 0) throw new FormatError('密钥太短，请检查是否复制完整')
  const hash = hmac(sha1, key, new Uint8Array(counter.buffer))
  const offset = (hash.at(-1) ?? 0) & 15
  const code = new DataView(hash.buffer, hash.byteOffset).getUint32(offset) & 0x7fffffff
  return String(code % 1_000_000).padStart(6, '0')
}

/** A site's QR code holds an address with the key: "otpauth://totp/Name?secret=…". */
function keyIn(text: string): string {
  if (!/^otpauth:/i.test(text)) return text
  const settings = new Map(queryParameters(text.slice(text.indexOf('?') + 1)))
  const isUsual = Object.entries(usual).every(([name, value]) => (settings.get(name) ?? value).toUpperCase() === value)
  if (!isUsual || !/^otpauth:\/\/totp/i.test(text)) throw new FormatError('只能计算每 30 秒更新的 6 位验证码（SHA-1）')
  return settings.get('secret') ?? ''
}

const usual = { algorithm: 'SHA1', digits: '6', period: '30' }

/** When the code of this moment makes way for the next one. */
export function totpEnd(now = Date.now()): number {
  return (Math.floor(now / period) + 1) * period
}
