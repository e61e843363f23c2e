import { createHash, createPrivateKey, createPublicKey } from 'node:crypto'
import { expect, test } from 'vitest'
import * as RsaKeyTools from './rsa_key_tools'

test.each([2048, 4096])(
  'other software reads keys of %i bits',
  async (bits) => {
    const made = await RsaKeyTools.generate(bits)
    expect(made.bits).toBe(bits)
    const privateKey = createPrivateKey(made.privatePem)
    expect(privateKey.asymmetricKeyDetails).toEqual({ modulusLength: bits, publicExponent: 65537n })
    expect(`${made.privatePem}\n`).toBe(privateKey.export({ type: 'pkcs1', format: 'pem' }))
    const publicKey = createPublicKey(privateKey)
    expect(`${made.publicPem}\n`).toBe(publicKey.export({ type: 'spki', format: 'pem' }))
    const digest = createHash('sha256').update(publicKey.export({ type: 'spki', format: 'der' }))
    expect(made.fingerprint.replaceAll(':', '')).toBe(digest.digest('hex'))
    expect(made.fingerprint).toMatch(/^(..:){31}..$/)
  },
  30_000,
)

test('other sizes are refused', async () => {
  await expect(RsaKeyTools.generate(1024)).rejects.toThrow('仅支持 2048、3072 或 4096 位密钥')
})
