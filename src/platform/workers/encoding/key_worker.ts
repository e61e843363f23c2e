import * as AesTools from '@/domain/services/encoding/aes_tools'
import * as RsaKeyTools from '@/domain/services/encoding/rsa_key_tools'
import { service } from '@/platform/workers/service'

export const keyService = service(
  { ...AesTools, generateRsa: RsaKeyTools.generate },
  () => new Worker(new URL('./key_worker.ts', import.meta.url), { type: 'module' }),
  // Deriving a key from a password takes long on purpose, and finding primes by its nature.
  { always: ['encryptText', 'decryptText', 'generateRsa'] },
)
