import { type PlainObject, plainObjectsIn } from '@/core/plain_object'
import type { ToolItem } from '@/domain/entities/tool_item'

export interface RatingRankingEntry {
  readonly tool: ToolItem
  readonly rank: number
  readonly average?: number
  readonly count?: number
}

/** The rated tools of the gateway's rankings, in its order. */
export function parseRatingRows(payload: PlainObject): readonly PlainObject[] {
  return plainObjectsIn(payload.ratings)
}

/** Numbers the rows whose tool is offered here. Order and threshold are the gateway's. */
export function buildRatingRanking(
  rows: readonly PlainObject[],
  tools: readonly ToolItem[],
): readonly RatingRankingEntry[] {
  const toolsById = new Map(tools.map((tool) => [tool.id, tool]))
  const entries: RatingRankingEntry[] = []
  for (const { tool_id, average, count } of rows) {
    const tool = toolsById.get(String(tool_id ?? ''))
    if (!tool) continue
    toolsById.delete(tool.id)
    entries.push({
      tool,
      rank: entries.length + 1,
      average: typeof average === 'number' ? average : undefined,
      count: typeof count === 'number' ? Math.trunc(count) : undefined,
    })
  }
  return entries
}

/** Two decimals at the most: 4.5, 4, 3.25. */
export function formatRatingAverage(average: number): string {
  return average.toFixed(2).replace(/\.?0+$/, '')
}
