import type { ToolPages } from '@/presentation/routing/tool_pages'

const form = () => import('./formats_page').then((m) => m.FormatsPage)

export const pages: ToolPages = {
  'ascii-table': () => import('./ascii_table_page').then((m) => m.AsciiTablePage),
  'cookie-to-json': () => import('./cookie_to_json_page').then((m) => m.CookieToJsonPage),
  'csv-to-json': form,
  'ip-extractor': () => import('./ip_extractor_tool_page').then((m) => m.IpExtractorToolPage),
  'json-extractor': form,
  'json-formatter': form,
  'json-merger': form,
  'json-to-csv': form,
  'regex-collection': () => import('./regex_collection_page').then((m) => m.RegexCollectionPage),
  'regex-tester': () => import('./regex_tester_tool_page').then((m) => m.RegexTesterToolPage),
  'table-to-csv': form,
}
