import type { ToolIconName, ToolItem, ToolWorkflow } from '@/domain/entities/tool_item'
import type { ToolCategoryTitle } from './tool_category_registry'

/** A line of the catalog's table. The last place holds what differs from the ordinary, finished, local tool. */
export type CatalogRow = readonly [
  id: string,
  title: string,
  category: ToolCategoryTitle,
  batch: number,
  workflow: ToolWorkflow,
  icon: ToolIconName,
  color: string,
  special?: Partial<Pick<ToolItem, 'pageKind' | 'executionMode' | 'deliveryStatus' | 'isFavorite' | 'isRecent'>>,
]

export function toolItem(row: CatalogRow): ToolItem {
  const [id, title, category, batch, workflow, icon, color, special] = row
  return {
    id,
    title,
    category,
    route: `/tool/${id}`,
    color,
    icon,
    deliveryStatus: 'readyForReview',
    pageKind: 'standard',
    executionMode: 'local',
    workflow,
    batch,
    isFavorite: false,
    isRecent: false,
    rating: 0,
    ...special,
  }
}
