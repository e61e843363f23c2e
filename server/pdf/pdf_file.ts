import { readFile } from 'node:fs/promises'
import { ParseSpeeds, PDFDocument, PDFRawStream, type SaveOptions } from '@cantoo/pdf-lib'
import { FormatError } from '@/core/errors'
import type { StoredFile } from '../upload'
import { watchUnpacking } from './unpacked'

const emptyIdentity = Buffer.from('\ntrailer\n<</ID[<><>]>>')

/** Opens a PDF that has pages and needs no password. Whatever else was uploaded gets a sentence with its name. */
export async function openPdf({ name, path }: StoredFile): Promise<PDFDocument> {
  const bytes = await readFile(path)
  if (!bytes.subarray(0, 1024).includes('%PDF-')) throw new FormatError(`「${name}」不是 PDF 文件，请重新选择`)
  // Of a file that was cut off, the library gives the pages that are left, as if these were all.
  const end = Math.max(bytes.lastIndexOf('startxref'), bytes.lastIndexOf('trailer'))
  if (end < bytes.lastIndexOf('endobj')) throw damaged(name)
  // The key of a locked file depends on its identity, which counts as empty where a program gave it none.
  const lacksIdentity = bytes.includes('/Encrypt') && !/\/ID\s*\[/.test(bytes.toString('latin1'))
  const isTooMuch = watchUnpacking()
  try {
    // The empty password opens files that are only protected against changes.
    const document = await PDFDocument.load(lacksIdentity ? Buffer.concat([bytes, emptyIdentity]) : bytes, {
      password: '',
      updateMetadata: false,
      parseSpeed: ParseSpeeds.Fastest,
    })
    if (!isTooMuch() && document.getPages().length > 0) return document
  } catch (error) {
    if (/password/i.test(String(error))) throw new FormatError(`「${name}」有密码保护，请先解除密码再处理`)
  }
  throw isTooMuch() ? tooMuch(name) : damaged(name)
}

export function tooMuch(name: string): FormatError {
  return new FormatError(`「${name}」解压后的内容过大，无法处理，请换一个文件`)
}

export function damaged(name: string): FormatError {
  return new FormatError(`「${name}」已损坏，读不出页面，请换一个文件`)
}

export function savePdf(document: PDFDocument, options?: SaveOptions): Promise<Uint8Array> {
  // Values in forms stay as they look.
  return document.save({ updateFieldAppearances: false, objectsPerTick: Number.POSITIVE_INFINITY, ...options })
}

/** The library's own copies byte by byte, which takes seconds for 100 MB. */
PDFRawStream.prototype.copyBytesInto = function (target, start) {
  this.updateDict()
  let at = start + this.dict.copyBytesInto(target, start)
  for (const part of [Buffer.from('\nstream\n'), this.contents, Buffer.from('\nendstream')]) {
    target.set(part, at)
    at += part.length
  }
  return at - start
}
