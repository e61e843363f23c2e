import { sha256 } from '@noble/hashes/sha2.js'
import { toHex, toPem } from '@/core/bytes'
import { FormatError, UnsupportedError } from '@/core/errors'

export interface RsaKeyPairResult {
  readonly bits: number
  /** X.509 SubjectPublicKeyInfo */
  readonly publicPem: string
  /** PKCS#1 RSAPrivateKey */
  readonly privatePem: string
  /** SHA-256 of the public key, as OpenSSL and others show it. */
  readonly fingerprint: string
}

export async function generate(bits: number): Promise<RsaKeyPairResult> {
  if (![2048, 3072, 4096].includes(bits)) throw new FormatError('仅支持 2048、3072 或 4096 位密钥')
  const { subtle } = crypto
  if (!subtle) throw new UnsupportedError('浏览器只在安全连接中生成密钥，请用 https 开头的地址打开本应用')
  const keys = await subtle.generateKey(
    { name: 'RSASSA-PKCS1-v1_5', hash: 'SHA-256', modulusLength: bits, publicExponent: Uint8Array.of(1, 0, 1) },
    true,
    ['sign', 'verify'],
  )
  const publicKey = new Uint8Array(await subtle.exportKey('spki', keys.publicKey))
  return {
    bits,
    publicPem: toPem('PUBLIC KEY', publicKey),
    privatePem: toPem('RSA PRIVATE KEY', insidePkcs8(await subtle.exportKey('pkcs8', keys.privateKey))),
    fingerprint: toHex(sha256(publicKey)).replace(/..(?!$)/g, '$&:'),
  }
}

/** The PKCS#1 key in a PKCS#8 envelope. For keys of these sizes its length and itself always stand at the same places. */
function insidePkcs8(envelope: ArrayBuffer): Uint8Array {
  return new Uint8Array(envelope, 26, new DataView(envelope).getUint16(24))
}
