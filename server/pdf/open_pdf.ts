import { readFile } from 'node:fs/promises'
import { EncryptedPDFError, PDFDocument } from '@cantoo/pdf-lib'
import { FormatError } from '@/core/errors'
import type { UploadedFile } from '../functions/upload'

/** Opens a PDF that has pages and no password. Whatever else was uploaded gets a sentence with its name. */
export async function openPdf({ name, path }: UploadedFile): Promise<PDFDocument> {
  const bytes = await readFile(path)
  if (!bytes.subarray(0, 1024).includes('%PDF-')) throw new FormatError(`「${name}」不是 PDF 文件，请重新选择`)
  const document = await PDFDocument.load(bytes, { updateMetadata: false }).catch((error) => {
    throw new FormatError(
      error instanceof EncryptedPDFError
        ? `「${name}」有密码保护，请先解除密码再处理`
        : `「${name}」已损坏，无法读取，请换一个文件`,
    )
  })
  if (pageCount(document) === 0) throw new FormatError(`「${name}」里没有可读取的页面，文件可能已损坏`)
  return document
}

function pageCount(document: PDFDocument): number {
  try {
    return document.getPageCount()
  } catch {
    return 0
  }
}
