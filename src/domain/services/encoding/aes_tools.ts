import { gcm } from '@noble/ciphers/aes.js'
import type { Cipher } from '@noble/ciphers/utils.js'
import { pbkdf2 } from '@noble/hashes/pbkdf2.js'
import { sha256 } from '@noble/hashes/sha2.js'
import { decodeUtf8, encodeUtf8, fromBase64, toBase64 } from '@/core/bytes'
import { FormatError, readOr } from '@/core/errors'
import { secureBytes } from '@/core/secure_random'
import { withoutWhiteSpace } from '@/core/text'

/**
 * What users exchange, and must be able to read forever: this tag, and in Base64 the salt, the nonce, and what
 * AES-256-GCM makes of the text in UTF-8, with its tag at the end. The format's name is authenticated too.
 */
const format = 'KVQ-AES-1:'
const saltLength = 16
const nonceLength = 12
const tagLength = 16
const iterations = 120_000

export interface AesEncryptionResult {
  readonly packetText: string
  readonly plainByteCount: number
  readonly packetByteCount: number
}

export function encryptText(text: string, password: string): AesEncryptionResult {
  if (text === '') throw new FormatError('请输入需要加密的文本')
  requireLong(password)
  const plain = encodeUtf8(text)
  const salt = secureBytes(saltLength)
  const nonce = secureBytes(nonceLength)
  const encrypted = cipher(password, salt, nonce).encrypt(plain)
  const packet = new Uint8Array(saltLength + nonceLength + encrypted.length)
  packet.set(salt)
  packet.set(nonce, saltLength)
  packet.set(encrypted, saltLength + nonceLength)
  return {
    packetText: format + toBase64(packet),
    plainByteCount: plain.length,
    packetByteCount: packet.length,
  }
}

export function decryptText(packetText: string, password: string): string {
  requireLong(password)
  const text = withoutWhiteSpace(packetText)
  if (!text.startsWith(format)) throw new FormatError(`密文格式无效，应以 ${format} 开头`)
  const damaged = '解密失败：密码错误、密文损坏或格式无效'
  const packet = readOr(damaged, () => fromBase64(text.slice(format.length)))
  if (packet.length <= saltLength + nonceLength + tagLength) throw new FormatError('密文内容不完整')
  const salt = packet.subarray(0, saltLength)
  const nonce = packet.subarray(saltLength, saltLength + nonceLength)
  const plain = verified(cipher(password, salt, nonce), packet.subarray(saltLength + nonceLength))
  return readOr(damaged, () => decodeUtf8(plain))
}

/** In UTF-16 units, as everywhere where people are told a length. */
function requireLong(password: string): void {
  if (password.length < 8) throw new FormatError('密码至少需要 8 个字符')
}

function cipher(password: string, salt: Uint8Array, nonce: Uint8Array): Cipher {
  const key = pbkdf2(sha256, encodeUtf8(password), salt, { c: iterations, dkLen: 32 })
  return gcm(key, nonce, encodeUtf8(format))
}

function verified(cipher: Cipher, encrypted: Uint8Array): Uint8Array {
  try {
    return cipher.decrypt(encrypted)
  } catch {
    throw new FormatError('解密失败：密码错误或密文已被篡改')
  }
}
