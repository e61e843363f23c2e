import { hmac } from '@noble/hashes/hmac.js'
import { sha1 } from '@noble/hashes/legacy.js'
import { decodeBase32Bytes } from './base32'

const period = 30_000

/** RFC 6238 with SHA-1 and six digits, as most sites use it. Some write their keys in groups with hyphens. */
export function totp(secret: string, now = Date.now()): string {
  const counter = new DataView(new ArrayBuffer(8))
  counter.setBigUint64(0, BigInt(Math.floor(now / period)))
  const hash = hmac(sha1, decodeBase32Bytes(secret.replace(/[-–—]/g, '')), new Uint8Array(counter.buffer))
  const offset = (hash.at(-1) ?? 0) & 15
  const code = new DataView(hash.buffer, hash.byteOffset).getUint32(offset) & 0x7fffffff
  return String(code % 1_000_000).padStart(6, '0')
}

/** When the code of this moment makes way for the next one. */
export function totpEnd(now = Date.now()): number {
  return (Math.floor(now / period) + 1) * period
}
