import { searchable } from '@/core/text'
import { mergedToolGroups } from '@/data/catalog/merged_tool_groups'
import { descriptionOf } from '@/data/catalog/tool_descriptions'
import type { ToolItem } from '@/domain/entities/tool_item'

/**
 * The favourites that each listed tool stands for, by its id: a favourite that no list offers shows as the merged centre
 * that it belongs to. The count of favourites that people see is the size of this.
 */
export function favoriteDisplaySources(
  tools: readonly ToolItem[],
  favoriteIds: Iterable<string>,
): ReadonlyMap<string, readonly string[]> {
  const listed = new Set(tools.map(({ id }) => id))
  const centers = Object.entries(mergedToolGroups).filter(([center]) => listed.has(center))
  const sources = new Map<string, string[]>()
  for (const id of favoriteIds) {
    const shown = listed.has(id) ? id : centers.find(([, members]) => members.includes(id))?.[0]
    if (shown !== undefined) sources.set(shown, [...(sources.get(shown) ?? []), id])
  }
  return sources
}

export type FavoriteSortMode = 'favoritedAt' | 'name'

export const favoriteSortModes: Readonly<Record<FavoriteSortMode, string>> = {
  favoritedAt: '按收藏时间',
  name: '按名称',
}

/** The newest favourites first, or by title. */
export function sortFavorites(
  tools: readonly ToolItem[],
  mode: FavoriteSortMode,
  favoritedAt: (tool: ToolItem) => number,
): ToolItem[] {
  if (mode === 'favoritedAt') return [...tools].sort((a, b) => favoritedAt(b) - favoritedAt(a))
  return [...tools].sort((a, b) => (a.title < b.title ? -1 : Number(a.title > b.title)))
}

export function searchFavorites(tools: readonly ToolItem[], search: string): readonly ToolItem[] {
  const wanted = searchable(search.trim())
  return tools.filter((tool) => [tool.title, descriptionOf(tool)].some((text) => searchable(text).includes(wanted)))
}

export type Selection = ReadonlySet<string>

export function toggleOne(selection: Selection, id: string): Selection {
  const others = [...selection].filter((other) => other !== id)
  return new Set(selection.has(id) ? others : [...others, id])
}

export function isAllSelected(selection: Selection, listed: readonly ToolItem[]): boolean {
  return listed.every(({ id }) => selection.has(id))
}

/** Selects all that are listed, or none of them. What a search hides stays as it is. */
export function toggleAll(selection: Selection, listed: readonly ToolItem[]): Selection {
  const ids = listed.map(({ id }) => id)
  if (!isAllSelected(selection, listed)) return new Set([...selection, ...ids])
  return new Set([...selection].filter((id) => !ids.includes(id)))
}
