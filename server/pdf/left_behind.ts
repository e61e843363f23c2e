import { PDFDict, type PDFDocument, PDFName, PDFSignature } from '@cantoo/pdf-lib'
import { entry } from './entry'
import type { Given } from './given'

/** Pages go into another document without what belongs to their own as a whole: here the user learns of it. */
export function tellLeftBehind(document: PDFDocument, remark: Given['remark']): void {
  const { catalog } = document
  const names = entry(catalog, 'Names')
  if (names instanceof PDFDict && names.has(PDFName.of('EmbeddedFiles'))) {
    remark('PDF 里的附件没有带过来，需要时请从原文件中取出。')
  }
  const fields = catalog.getAcroForm() ? document.getForm().getFields() : []
  if (fields.some((field) => !(field instanceof PDFSignature))) remark('表单按填好的样子保留，不能再填写。')
}
