import { createCipheriv, randomBytes } from 'node:crypto'
import { type PDFContext, PDFSecurity } from '@cantoo/pdf-lib'

const everything = {
  printing: 'highResolution',
  modifying: true,
  copying: true,
  annotating: true,
  fillingForms: true,
  contentAccessibility: true,
  documentAssembly: true,
} as const

export type Encrypt = (bytes: Uint8Array) => Uint8Array

/** Locks all streams that will be saved, and gives what locks the texts outside of them. Who knows the password may do everything. */
export function lock(context: PDFContext, userPassword: string): Encrypt {
  const security = PDFSecurity.create(context, { userPassword, permissions: everything }).encrypt()
  // The library's own cipher takes half a minute for 100 MB.
  const encrypt = cipherWith(Reflect.get(security, 'encryptionKey'))
  security.getEncryptFn = () => encrypt
  context.security = security
  return encrypt
}

function cipherWith(key: Uint8Array): Encrypt {
  return (bytes) => {
    const start = randomBytes(16)
    const cipher = createCipheriv('aes-256-cbc', key, start)
    return Buffer.concat([start, cipher.update(bytes), cipher.final()])
  }
}
