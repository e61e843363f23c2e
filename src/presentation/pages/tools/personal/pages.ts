import type { ToolPages } from '@/presentation/routing/tool_pages'

export const pages: ToolPages = {}
