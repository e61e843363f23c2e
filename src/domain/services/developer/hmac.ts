import { hmac as authenticate } from '@noble/hashes/hmac.js'
import { sha256, sha512 } from '@noble/hashes/sha2.js'
import { encodeUtf8, toHex } from '@/core/bytes'
import { FormatError } from '@/core/errors'

const algorithms = { 'SHA-256': sha256, 'SHA-512': sha512 }

/** RFC 2104, in hexadecimal digits. */
export function hmac(message: string, key: string, algorithm: keyof typeof algorithms): string {
  if (key === '') throw new FormatError('密钥不能为空')
  return toHex(authenticate(algorithms[algorithm], encodeUtf8(key), encodeUtf8(message)))
}
