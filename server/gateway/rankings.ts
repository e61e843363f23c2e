import * as ToolRegistry from '@/data/catalog/tool_registry'
import type { CloudState, CloudStates } from './cloud_states'
import type { ToolUses } from './events'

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

export function rankings(states: CloudStates, uses: ToolUses) {
  const tools = ToolRegistry.visible().map(({ id }) => id)
  const users = states.all()
  const favorites = tools.map((tool_id) => ({
    tool_id,
    count: users.filter((user) => user.favorites.some((entry) => entry.tool_id === tool_id && entry.active)).length,
  }))
  const usage = tools.map((tool_id) => ({ tool_id, count: uses.count(tool_id) }))
  return { favorites: filledUp(favorites), usage: filledUp(usage), ratings: ratings(tools, users) }
}

function filledUp(counted: readonly Ranked[]): Ranked[] {
  const used = counted.filter(({ count }) => count > 0).sort((a, b) => b.count - a.count)
  const others = everydayTools.flatMap(
    (id) => counted.find(({ tool_id, count }) => tool_id === id && count === 0) ?? [],
  )
  return [...used, ...others].slice(0, longest)
}

/** Only what people really rated. */
function ratings(tools: readonly string[], users: readonly CloudState[]) {
  return tools
    .flatMap((tool_id) => {
      const given = users.flatMap((user) => user.ratings.find((entry) => entry.tool_id === tool_id)?.rating ?? [])
      if (given.length === 0) return []
      return { tool_id, average: given.reduce((sum, rating) => sum + rating, 0) / given.length, count: given.length }
    })
    .sort((a, b) => b.average - a.average || b.count - a.count)
}
