import { decodeUtf8, encodeUtf8, fromBase64, fromHex, toBase64, toHex } from '@/core/bytes'
import { FormatError, readOr } from '@/core/errors'
import { trim, withoutWhiteSpace } from '@/core/text'

/** How the encrypted bytes are written. */
export type Rc4OutputFormat = 'base64' | 'hex'

const writers = { base64: toBase64, hex: toHex }
const readers = { base64: fromBase64, hex: fromHex }
const unreadable = '解密失败，请检查密钥、格式和密文内容'

export function encrypt(text: string, key: string, format: Rc4OutputFormat): string {
  if (text === '') throw new FormatError('请输入需要加密的文本')
  return writers[format](combine(encodeUtf8(text), readKey(key)))
}

export function decrypt(text: string, key: string, format: Rc4OutputFormat): string {
  if (trim(text) === '') throw new FormatError('请输入 RC4 密文')
  const encrypted = readOr(unreadable, () => readers[format](withoutWhiteSpace(text)))
  const plain = combine(encrypted, readKey(key))
  return readOr(unreadable, () => decodeUtf8(plain))
}

function readKey(text: string): Uint8Array {
  const key = encodeUtf8(text)
  if (key.length === 0) throw new FormatError('请输入密钥')
  if (key.length > 256) throw new FormatError('密钥不能超过 256 字节')
  return key
}

/** Encrypts and decrypts: each byte is combined with the next one of the key's stream. */
function combine(bytes: Uint8Array, key: Uint8Array): Uint8Array {
  const state = Uint8Array.from({ length: 256 }, (_, at) => at)
  const byteAt = (at: number) => state[at & 255] as number
  const swap = (a: number, b: number) => {
    const value = byteAt(a)
    state[a & 255] = byteAt(b)
    state[b & 255] = value
  }
  let other = 0
  for (let at = 0; at < 256; at++) {
    other = (other + byteAt(at) + (key[at % key.length] as number)) & 255
    swap(at, other)
  }
  other = 0
  return bytes.map((byte, index) => {
    const at = index + 1
    other = (other + byteAt(at)) & 255
    swap(at, other)
    return byte ^ byteAt(byteAt(at) + byteAt(other))
  })
}
