import { PDFDocument, PDFObjectCopier, PDFPage, type PDFPageLeaf } from '@cantoo/pdf-lib'
import type { Given } from './given'
import { copyLayers } from './layers'
import { resolveLinks } from './links'
import { openPdf, savePdf } from './pdf_file'
import { drawTypedFields } from './typed_fields'

/** All pages of all files, in order and as they are. */
export async function mergePdfs({ files }: Given): Promise<Uint8Array> {
  const merged = await PDFDocument.create()
  for (const file of files) {
    const source = await openPdf(file)
    resolveLinks(source)
    await drawTypedFields(source)
    addPages(merged, source, source.getPages())
  }
  return savePdf(merged)
}

/** Copies pages under their references, so that links from one to another still arrive. */
export function addPages(target: PDFDocument, source: PDFDocument, pages: readonly PDFPage[]): void {
  const copier = PDFObjectCopier.for(source.context, target.context)
  copyLayers(target, source, copier)
  for (const { ref } of pages) {
    const copy = copier.copy(ref)
    target.addPage(PDFPage.of(target.context.lookup(copy) as PDFPageLeaf, copy, target))
  }
}
