import type { ToolPages } from '@/presentation/routing/tool_pages'

export const pages: ToolPages = {
  'line-cleaner': () => import('./line_cleaner_tool_page').then((m) => m.LineCleanerToolPage),
  'line-decorator': () => import('./line_decorator_tool_page').then((m) => m.LineDecoratorToolPage),
  'magic-text': () => import('./magic_text_tool_page').then((m) => m.MagicTextToolPage),
  'number-extractor': () => import('./number_extractor_tool_page').then((m) => m.NumberExtractorToolPage),
  'text-deduplicate': () => import('./text_deduplicate_tool_page').then((m) => m.TextDeduplicateToolPage),
  'text-replace': () => import('./text_replace_tool_page').then((m) => m.TextReplaceToolPage),
  'text-statistics': () => import('./text_statistics_tool_page').then((m) => m.TextStatisticsToolPage),
  'text-to-list': () => import('./text_to_list_tool_page').then((m) => m.TextToListToolPage),
  'url-extractor': () => import('./url_extractor_tool_page').then((m) => m.UrlExtractorToolPage),
}
