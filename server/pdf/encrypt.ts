import {
  PDFArray,
  PDFCatalog,
  PDFDict,
  PDFHexString,
  PDFName,
  type PDFObject,
  PDFPageLeaf,
  PDFPageTree,
  PDFStream,
  PDFString,
} from '@cantoo/pdf-lib'
import { FormatError } from '@/core/errors'
import type { Given } from './given'
import { type Encrypt, lock } from './libraries/quick_cipher'
import { openPdf, savePdf } from './pdf_file'

/** Locks a PDF with AES-256. Who knows the password may do everything. */
export async function encryptPdf({ file, fields }: Given): Promise<Uint8Array> {
  // As readers prepare it. In their fields nobody can type the wide signs that a Chinese keyboard writes here unseen.
  const password = (fields.password ?? '').normalize('NFKC')
  if (password.length < 4) throw new FormatError('打开密码至少 4 位')
  const document = await openPdf(file)
  const { context, catalog } = document
  // It may claim a form for archives, which is never locked.
  catalog.delete(PDFName.of('Metadata'))
  const encrypt = lock(context, password)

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
