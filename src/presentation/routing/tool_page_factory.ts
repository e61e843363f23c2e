import { mergedToolGroups } from '@/data/catalog/merged_tool_groups'
import type { ToolItem } from '@/domain/entities/tool_item'
import { toolPages } from './tool_families'
import type { ToolPage } from './tool_pages'

/** Brings the code of a tool's page. */
export async function loadToolPage(tool: ToolItem): Promise<ToolPage> {
  if (tool.id in mergedToolGroups) {
    return (await import('../pages/tools/merged_tool_center_page')).MergedToolCenterPage
  }
  const load = toolPages[tool.id]
  // Prototypes, which no list offers, show how they are going to look.
  return load ? load() : (await import('../pages/tools/tool_detail_page')).ToolDetailPage
}
