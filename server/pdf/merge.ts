import { PDFDocument, PDFName, PDFObjectCopier, PDFPage, type PDFPageLeaf, type PDFRef } from '@cantoo/pdf-lib'
import { copyBookmarks, listBookmarks } from './bookmarks'
import { entry } from './entry'
import type { Given } from './given'
import { copyLayers } from './layers'
import { tellLeftBehind } from './left_behind'
import { resolveLinks } from './links'
import { openPdf, savePdf } from './pdf_file'
import { drawTypedFields } from './typed_fields'

/** All pages of all files, in order and as they are, and their bookmarks. */
export async function mergePdfs({ files, remark }: Given): Promise<Uint8Array> {
  const merged = await PDFDocument.create()
  const bookmarks: PDFRef[] = []
  for (const file of files) {
    const source = await openPdf(file)
    tellLeftBehind(source, remark)
    resolveLinks(source)
    await drawTypedFields(source)
    const copier = addPages(merged, source, source.getPages())
    bookmarks.push(...copyBookmarks(merged.context, copier, entry(source.catalog, 'Outlines')))
  }
  if (bookmarks.length > 0) merged.catalog.set(PDFName.of('Outlines'), listBookmarks(merged.context, bookmarks))
  return savePdf(merged)
}

/** Copies pages under their references, so that links from one to another still arrive. */
export function addPages(target: PDFDocument, source: PDFDocument, pages: readonly PDFPage[]): PDFObjectCopier {
  const copier = PDFObjectCopier.for(source.context, target.context)
  copyLayers(target, source, copier)
  for (const { ref } of pages) {
    const copy = copier.copy(ref)
    target.addPage(PDFPage.of(target.context.lookup(copy) as PDFPageLeaf, copy, target))
  }
  return copier
}
