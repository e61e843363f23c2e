import { rankingIdsFromPayload, resolveHomeRankings, toolsOf } from '@/application/home_rankings'
import type { PlainObject } from '@/core/plain_object'
import type { ToolItem } from '@/domain/entities/tool_item'

/** The first five are in the carousel, the others stand in for rankings that can't be loaded. */
export const recommendedToolIds = [
  'video-extract-audio',
  'image-compress',
  'qr-generator-center',
  'drawing-board',
  'image-eraser',
  'image-watermark',
  'image-merge',
  'video-compress',
  'video-to-gif',
  'movie-line-search',
  'oil-price',
  'avatar-gallery',
  'emoji-sticker-maker',
]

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
