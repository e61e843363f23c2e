import { mergedToolGroups } from '@/data/catalog/merged_tool_groups'
import type { ToolItem } from '@/domain/entities/tool_item'
import { toolPages } from './tool_families'
import type { ToolPage } from './tool_pages'

/** Prototypes that show how they are going to look. */
const demonstratedToolIds = ['unit-converter', 'text-extract', 'zip', 'id-photo', 'table']

/** Brings the code of a tool's page. */
export async function loadToolPage(tool: ToolItem): Promise<ToolPage> {
  if (tool.id in mergedToolGroups) {
    return (await import('../pages/tools/merged_tool_center_page')).MergedToolCenterPage
  }
  const load = toolPages[tool.id]
  if (load) return load()
  return demonstratedToolIds.includes(tool.id)
    ? (await import('../pages/tools/tool_detail_page')).ToolDetailPage
    : (await import('../pages/tools/missing_tool_page')).MissingToolPage
}
