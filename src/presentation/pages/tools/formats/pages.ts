import type { ToolPages } from '@/presentation/routing/tool_pages'

const form = () => import('./formats_page').then((m) => m.FormatsPage)

export const pages: ToolPages = {
  'csv-to-json': form,
  'json-extractor': form,
  'json-formatter': form,
  'json-merger': form,
  'json-to-csv': form,
  'table-to-csv': form,
}
