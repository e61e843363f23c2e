import type { ToolPages } from '@/presentation/routing/tool_pages'

export const pages: ToolPages = {
  'text-deduplicate': () => import('./text_deduplicate_tool_page').then((m) => m.TextDeduplicateToolPage),
}
