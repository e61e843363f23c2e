import { expect, test } from 'vitest'
import * as ToolRegistry from '@/data/catalog/tool_registry'
import type { ToolItem } from '@/domain/entities/tool_item'
import {
  favoriteDisplaySources,
  isAllSelected,
  searchFavorites,
  sortFavorites,
  toggleAll,
  toggleOne,
} from './favorite_list'

const listed = (...ids: string[]) => ids.flatMap((id) => ToolRegistry.findById(id) ?? [])
const ids = (tools: readonly ToolItem[]) => tools.map(({ id }) => id)

test('favourites in no list show as their centre, others not at all', () => {
  const tools = ToolRegistry.visible()
  const favorites = ['md5-digest', 'json-formatter', 'hash-digest-center', 'gone-tool', 'hmac-generator']
  expect([...favoriteDisplaySources(tools, favorites)]).toEqual([
    ['hash-digest-center', ['md5-digest', 'hash-digest-center', 'hmac-generator']],
    ['json-formatter', ['json-formatter']],
  ])
  const withoutCenter = tools.filter(({ id }) => id !== 'hash-digest-center')
  expect([...favoriteDisplaySources(withoutCenter, favorites).keys()]).toEqual(['json-formatter'])
})

test('favourites are sorted by time or title', () => {
  const tools = listed('csv-center', 'uuid-generator', 'json-formatter')
  const times: Record<string, number> = { 'uuid-generator': 2, 'json-formatter': 5 }
  const sorted = (mode: 'favoritedAt' | 'name') => ids(sortFavorites(tools, mode, ({ id }) => times[id] ?? 0))
  expect(sorted('favoritedAt')).toEqual(['json-formatter', 'uuid-generator', 'csv-center'])
  expect(sorted('name')).toEqual(['csv-center', 'json-formatter', 'uuid-generator'])
})

test.each([
  ['  ', ['json-formatter', 'csv-center']],
  [' JSON', ['json-formatter']],
  ['拆分', ['csv-center']],
  ['没有', []],
])('the search for "%s" finds %j', (search, found) => {
  expect(ids(searchFavorites(listed('json-formatter', 'csv-center'), search))).toEqual(found)
})

test.each([
  { selected: [], shown: ['a', 'b'], all: false, next: ['a', 'b'] },
  { selected: ['a'], shown: ['a', 'b'], all: false, next: ['a', 'b'] },
  { selected: ['a', 'b'], shown: ['a', 'b'], all: true, next: [] },
  // Found by a search: as many are selected as are listed, but others.
  { selected: ['x'], shown: ['a'], all: false, next: ['x', 'a'] },
  { selected: ['x', 'a'], shown: ['a'], all: true, next: ['x'] },
])('with $selected of $shown "all" gives $next', ({ selected, shown, all, next }) => {
  const tools = shown.map((id) => ({ id }) as ToolItem)
  const selection = new Set(selected)
  expect(isAllSelected(selection, tools)).toBe(all)
  expect([...toggleAll(selection, tools)]).toEqual(next)
})

test('a tap selects a tool, the next one deselects it', () => {
  const selection = toggleOne(new Set(['a']), 'b')
  expect([...selection]).toEqual(['a', 'b'])
  expect([...toggleOne(selection, 'a')]).toEqual(['b'])
})
