import type { Database, Tables } from '../database/tables'

const kinds = ['opened', 'favorites', 'ratings', 'stars'] as const

/** What happened to a tool; taking back counts below zero. */
export type ToolCount = Partial<Record<(typeof kinds)[number], number>> & { readonly tool_id: string }

interface Marks {
  readonly favorites: readonly { readonly tool_id: string; readonly active: boolean }[]
  readonly ratings: readonly { readonly tool_id: string; readonly rating?: number | null }[]
}

/** What a user's marks add to the sums, or take from them. */
export function countsOf({ favorites, ratings }: Marks, sign: 1 | -1): ToolCount[] {
  return [
    ...favorites.flatMap(({ tool_id, active }) => (active ? { tool_id, favorites: sign } : [])),
    ...ratings.flatMap(({ tool_id, rating }) => (rating ? { tool_id, ratings: sign, stars: sign * rating } : [])),
  ]
}

/** Adds to the sums over all users. */
export async function addToCounts(trx: Database, given: readonly ToolCount[]): Promise<void> {
  const sums = new Map<string, Tables['tool_counts']>()
  for (const count of given) {
    const sum = sums.get(count.tool_id) ?? { tool_id: count.tool_id, opened: 0, favorites: 0, ratings: 0, stars: 0 }
    for (const kind of kinds) sum[kind] += count[kind] ?? 0
    sums.set(count.tool_id, sum)
  }
  const changed = [...sums.values()].filter((sum) => kinds.some((kind) => sum[kind] !== 0))
  if (changed.length === 0) return
  await trx
    .insertInto('tool_counts')
    // Always in the same order, so that no two transactions wait for each other.
    .values(changed.sort((a, b) => (a.tool_id < b.tool_id ? -1 : 1)))
    .onConflict((found) =>
      found.column('tool_id').doUpdateSet((column) => ({
        opened: column('tool_counts.opened', '+', column.ref('excluded.opened')),
        favorites: column('tool_counts.favorites', '+', column.ref('excluded.favorites')),
        ratings: column('tool_counts.ratings', '+', column.ref('excluded.ratings')),
        stars: column('tool_counts.stars', '+', column.ref('excluded.stars')),
      })),
    )
    .execute()
}
