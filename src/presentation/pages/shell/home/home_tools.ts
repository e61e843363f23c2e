import { rankingIdsFromPayload, resolveHomeRankings, toolsOf } from '@/application/home_rankings'
import type { PlainObject } from '@/core/plain_object'
import { recommendedTools } from '@/data/catalog/recommended_tools'
import type { ToolItem } from '@/domain/entities/tool_item'

export const recommendedToolIds = Object.keys(recommendedTools)

const featuredIds = ['image-eraser', 'oil-price', 'pdf-word', 'currency']
const backupIds = ['gold-price-history', 'face-mosaic', 'image-eraser-local', 'photo-to-scan']

/** The four new tools on the home page: the chosen ones, and the newest where some of them are switched off. */
export function newestHomeTools(newestTools: readonly ToolItem[]): ToolItem[] {
  return toolsOf([...featuredIds, ...backupIds, ...newestTools.map(({ id }) => id)]).slice(0, 4)
}

/** All that others use, the most used first. Recommended tools stand in where the home page shows them instead. */
export function popularTools(rankings: PlainObject): ToolItem[] {
  const usageIds = rankingIdsFromPayload(rankings, 'usage')
  const { popular } = resolveHomeRankings(rankingIdsFromPayload(rankings, 'favorites'), usageIds)
  return popular.length > 0 ? toolsOf(usageIds) : toolsOf(recommendedToolIds).slice(5)
}
