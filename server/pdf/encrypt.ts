import { createCipheriv, randomBytes } from 'node:crypto'
import {
  PDFArray,
  PDFCatalog,
  PDFDict,
  PDFHexString,
  PDFName,
  type PDFObject,
  PDFPageLeaf,
  PDFPageTree,
  PDFSecurity,
  PDFStream,
  PDFString,
} from '@cantoo/pdf-lib'
import { FormatError } from '@/core/errors'
import { openPdf, savePdf } from './pdf_file'
import type { Given } from './pdf_functions'

const everything = {
  printing: 'highResolution',
  modifying: true,
  copying: true,
  annotating: true,
  fillingForms: true,
  contentAccessibility: true,
  documentAssembly: true,
} as const

/** Locks a PDF with AES-256. Who knows the password may do everything. */
export async function encryptPdf({ file, fields }: Given): Promise<Uint8Array> {
  const password = fields.password ?? ''
  if (password.length < 4) throw new FormatError('打开密码至少 4 位')
  const document = await openPdf(file)
  const { context, catalog } = document
  // It may claim a form for archives, which is never locked.
  catalog.delete(PDFName.of('Metadata'))
  const security = PDFSecurity.create(context, { userPassword: password, permissions: everything }).encrypt()
  // The library's own cipher takes half a minute for 100 MB.
  const encrypt = cipherWith(Reflect.get(security, 'encryptionKey'))
  security.getEncryptFn = () => encrypt
  context.security = security

  // The library locks streams, and with them the objects that it gathers in streams, but no text outside of them.
  for (const [ref, object] of context.enumerateIndirectObjects()) {
    const isOutside =
      object instanceof PDFStream ||
      object instanceof PDFCatalog ||
      object instanceof PDFPageTree ||
      object instanceof PDFPageLeaf ||
      ref.generationNumber > 0
    if (isOutside && ref !== context.trailerInfo.Encrypt) encryptTexts(object, encrypt)
  }
  return savePdf(document, { useObjectStreams: true })
}

type Encrypt = (bytes: Uint8Array) => Uint8Array

function cipherWith(key: Uint8Array): Encrypt {
  return (bytes) => {
    const start = randomBytes(16)
    const cipher = createCipheriv('aes-256-cbc', key, start)
    return Buffer.concat([start, cipher.update(bytes), cipher.final()])
  }
}

function encryptTexts(object: PDFObject, encrypt: Encrypt): void {
  const locked = (value: PDFObject) => {
    if (value instanceof PDFString || value instanceof PDFHexString) {
      return PDFHexString.of(Buffer.from(encrypt(value.asBytes())).toString('hex'))
    }
    encryptTexts(value, encrypt)
    return value
  }
  if (object instanceof PDFStream) encryptTexts(object.dict, encrypt)
  else if (object instanceof PDFDict) for (const [key, value] of object.entries()) object.set(key, locked(value))
  else if (object instanceof PDFArray)
    for (const [at, value] of object.asArray().entries()) object.set(at, locked(value))
}
