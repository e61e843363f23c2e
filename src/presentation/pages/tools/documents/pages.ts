import type { ToolPages } from '@/presentation/routing/tool_pages'

const files = () => import('./file_utilities_page').then((m) => m.FifthBatchFilePage)

export const pages: ToolPages = {
  'csv-column-filter': files,
  'csv-deduplicator': files,
  'csv-delimiter-detector': files,
  'csv-split-merge': files,
  'file-info-viewer': files,
  'file-signature-identifier': files,
  'json-lines-converter': files,
  'line-ending-converter': files,
  'text-encoding-detector': files,
  'zip-content-viewer': files,
}
