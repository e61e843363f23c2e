import { type PlainObject, plainObjectsIn } from '@/core/plain_object'
import * as ToolRegistry from '@/data/catalog/tool_registry'
import type { ToolItem } from '@/domain/entities/tool_item'

export interface HomeRankingSections {
  /** At most four, the first place first. */
  readonly top: readonly ToolItem[]
  readonly popular: readonly ToolItem[]
}

/** The ranked ids of one list of the gateway's reply, best first. */
export function rankingIdsFromPayload(payload: PlainObject | undefined, key: 'favorites' | 'usage'): string[] {
  return plainObjectsIn(payload?.[key]).flatMap(({ tool_id }) => (tool_id == null ? [] : String(tool_id)))
}

/** Shares the ranked tools out: the first four favourites are kept for the top, the popular list takes from the rest. */
export function resolveHomeRankings(
  topIds: readonly string[],
  popularIds: readonly string[],
  { popularCount = 4, topOffset = 0 } = {},
): HomeRankingSections {
  const candidates = toolsOf(topIds)
  const reserved = new Set(candidates.slice(0, 4))
  const popular = toolsOf(popularIds)
    .filter((tool) => !reserved.has(tool))
    .slice(0, popularCount)
  const pool = candidates.filter((tool) => !popular.includes(tool))
  return { top: rotateHomeTop(pool, topOffset), popular }
}

/** Four tools from the offset on, going on at the start after the last one. */
export function rotateHomeTop(tools: readonly ToolItem[], offset: number): ToolItem[] {
  if (tools.length === 0) return []
  const start = ((offset % tools.length) + tools.length) % tools.length
  return [...tools.slice(start), ...tools.slice(0, start)].slice(0, 4)
}

/** The offered tools among the ids, each once. */
export function toolsOf(ids: readonly string[]): ToolItem[] {
  return [...new Set(ids)].flatMap((id) => ToolRegistry.findById(id) ?? [])
}
