import { PDFDocument } from '@cantoo/pdf-lib'
import { zipSync } from 'fflate'
import type { Given } from './given'
import { tellLeftBehind } from './left_behind'
import { addPages } from './merge'
import { openPdf, savePdf } from './pdf_file'
import { drawTypedFields } from './typed_fields'

/** A ZIP with one PDF for each page. */
export async function splitPdf({ file, stem, remark }: Given): Promise<Uint8Array> {
  const source = await openPdf(file)
  tellLeftBehind(source, remark)
  await drawTypedFields(source)
  const pages = source.getPages()
  // A link, or a form field that stands on several pages, would bring these pages along.
  for (const { ref } of pages) source.context.delete(ref)
  const digits = String(pages.length).length
  const files: Record<string, Uint8Array> = {}
  for (const [at, page] of pages.entries()) {
    const single = await PDFDocument.create()
    source.context.assign(page.ref, page.node)
    addPages(single, source, [page])
    source.context.delete(page.ref)
    files[`${stem}_${String(at + 1).padStart(digits, '0')}.pdf`] = await savePdf(single)
  }
  return zipSync(files, { level: 0 })
}
