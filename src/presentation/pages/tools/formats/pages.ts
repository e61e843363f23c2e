import type { ToolPages } from '@/presentation/routing/tool_pages'

const form = () => import('./formats_page').then((m) => m.FormatsPage)
const code = () => import('./code_page').then((m) => m.CodePage)

export const pages: ToolPages = {
  'ascii-table': () => import('./ascii_table_page').then((m) => m.AsciiTablePage),
  'cookie-to-json': () => import('./cookie_to_json_page').then((m) => m.CookieToJsonPage),
  'crontab-calculator': () => import('./crontab_calculator_page').then((m) => m.CrontabCalculatorPage),
  'csv-to-json': form,
  'html-preview': () => import('./html_preview_page').then((m) => m.HtmlPreviewPage),
  'ip-extractor': () => import('./ip_extractor_tool_page').then((m) => m.IpExtractorToolPage),
  'js-obfuscator': code,
  'json-extractor': form,
  'json-formatter': form,
  'json-merger': form,
  'json-to-csv': form,
  'meta-tag-generator': code,
  'regex-collection': () => import('./regex_collection_page').then((m) => m.RegexCollectionPage),
  'regex-tester': () => import('./regex_tester_tool_page').then((m) => m.RegexTesterToolPage),
  'scss-to-css': code,
  'sql-formatter': code,
  'table-to-csv': form,
  'xml-formatter': code,
}
