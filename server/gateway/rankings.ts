import { mergedToolGroups } from '@/data/catalog/merged_tool_groups'
import * as ToolRegistry from '@/data/catalog/tool_registry'
import type { Database } from '../database/database'

const longest = 30

/** Everyday tools that follow the ranked ones while few people have used the app. */
export const everydayTools = [
  'image-compress',
  'qr-generator-center',
  'video-extract-audio',
  'unit-conversion-center',
  'image-merge',
  'calendar',
  'video-compress',
  'text-statistics',
  'image-watermark',
  'world-clock',
  'currency',
  'todo-list',
  'video-to-gif',
  'password-generator',
  'image-crop',
  'json-formatter',
  'countdown',
  'word-to-markdown',
  'lucky-wheel',
  'drawing-board',
]

interface Ranked {
  readonly tool_id: string
  readonly count: number
}

export async function rankings(database: Database) {
  const sums = new Map(
    (await database.selectFrom('tool_counts').selectAll().execute()).map((sum) => [sum.tool_id, sum]),
  )
  const tools = ToolRegistry.visible().map(({ id }) => id)
  // The lists show a merged centre for its members, so it has their marks too. It was itself opened on the way to them.
  const marks = (center: string, kind: 'favorites' | 'ratings' | 'stars') =>
    [center, ...(mergedToolGroups[center] ?? [])].reduce((sum, id) => sum + (sums.get(id)?.[kind] ?? 0), 0)
  return {
    favorites: filledUp(tools.map((tool_id) => ({ tool_id, count: marks(tool_id, 'favorites') }))),
    usage: filledUp(tools.map((tool_id) => ({ tool_id, count: sums.get(tool_id)?.opened ?? 0 }))),
    // Only what people really rated.
    ratings: tools
      .flatMap((tool_id) => {
        const count = marks(tool_id, 'ratings')
        return count > 0 ? { tool_id, average: marks(tool_id, 'stars') / count, count } : []
      })
      .sort((a, b) => b.average - a.average || b.count - a.count),
  }
}

function filledUp(counted: readonly Ranked[]): Ranked[] {
  const used = counted.filter(({ count }) => count > 0).sort((a, b) => b.count - a.count)
  const others = everydayTools.flatMap(
    (id) => counted.find(({ tool_id, count }) => tool_id === id && count === 0) ?? [],
  )
  return [...used, ...others].slice(0, longest)
}
