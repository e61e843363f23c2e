import type { ToolPages } from '@/presentation/routing/tool_pages'

const references = () => import('./developer_reference_page').then((m) => m.DeveloperReferencePage)

export const pages: ToolPages = {
  'http-status-reference': references,
  'mime-type-reference': references,
}
