import type { ToolPages } from '@/presentation/routing/tool_pages'

const files = () => import('./file_utilities_page').then((m) => m.FifthBatchFilePage)
const office = () => import('./office_pages').then((m) => m.OfficePage)
const pdf = () => import('./pdf_remote_tools_page').then((m) => m.PdfRemoteToolsPage)

export const pages: ToolPages = {
  'csv-column-filter': files,
  'csv-deduplicator': files,
  'csv-delimiter-detector': files,
  'csv-split-merge': files,
  'excel-to-json': office,
  'file-info-viewer': files,
  'file-signature-identifier': files,
  'image-to-pdf': pdf,
  'json-lines-converter': files,
  'json-to-excel': office,
  'line-ending-converter': files,
  'markdown-to-document': office,
  pdf: () => import('./document_center_page').then((m) => m.DocumentCenterPage),
  'pdf-compress': pdf,
  'pdf-encrypt': pdf,
  'pdf-merge': pdf,
  'pdf-signature': pdf,
  'pdf-split': pdf,
  'pdf-watermark': pdf,
  'pdf-word': () => import('./pdf_to_word_page').then((m) => m.PdfToWordPage),
  'text-encoding-detector': files,
  'word-to-markdown': office,
  'zip-content-viewer': files,
}
