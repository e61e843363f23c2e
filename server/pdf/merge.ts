import { PDFDocument } from '@cantoo/pdf-lib'
import type { UploadedFile } from '../functions/upload'
import { openPdf } from './open_pdf'

/** All pages of all files, in order and as they are. */
export async function mergePdfs(files: readonly UploadedFile[]): Promise<Uint8Array> {
  const merged = await PDFDocument.create()
  for (const file of files) {
    const source = await openPdf(file)
    for (const page of await merged.copyPages(source, source.getPageIndices())) merged.addPage(page)
  }
  return merged.save()
}
