import { expect, test } from 'vitest'
import * as ToolRegistry from '@/data/catalog/tool_registry'
import { rankingIdsFromPayload, resolveHomeRankings, rotateHomeTop } from './home_rankings'

/** Catalog ids that stand for the letters of the cases. */
const ids = new Map([...'abcdepqrxyz'].map((letter, index) => [letter, ToolRegistry.visible()[index]?.id ?? '']))
const idsOf = (letters: string) => [...letters].map((letter) => ids.get(letter) ?? `no-tool-${letter}`)
const toolsOf = (letters: string) => idsOf(letters).flatMap((id) => ToolRegistry.findById(id) ?? [])

test.each([
  { name: 'what the top keeps is not popular', favorites: 'abcde', usage: 'axe', top: 'abcd', popular: 'xe' },
  { name: 'the top moves on by one', favorites: 'abcde', usage: 'axe', topOffset: 1, top: 'bcda', popular: 'xe' },
  { name: 'repeated ids count once', favorites: 'aab', usage: 'xxy', top: 'ab', popular: 'xy' },
  { name: 'ids without a tool leave no trace', favorites: '?a', usage: '?x', top: 'a', popular: 'x' },
  { name: 'only so many are popular', favorites: 'a', usage: 'xyz', popularCount: 2, top: 'a', popular: 'xy' },
  { name: 'nobody has favourites yet', favorites: '', usage: 'xyz', top: '', popular: 'xyz' },
])('$name', ({ favorites, usage, top, popular, ...options }) => {
  expect(resolveHomeRankings(idsOf(favorites), idsOf(usage), options)).toEqual({
    top: toolsOf(top),
    popular: toolsOf(popular),
  })
})

test.each([
  ['pqr', 4, 'qrp'],
  ['pqr', -1, 'rpq'],
  ['abcde', 3, 'deab'],
  ['', 2, ''],
])('%s from %i on is %s', (tools, offset, shown) => {
  expect(rotateHomeTop(toolsOf(tools), offset)).toEqual(toolsOf(shown))
})

test('only ranked ids are read from the reply', () => {
  const payload = { favorites: [{ tool_id: 'a', count: 3 }, 'b', {}, { tool_id: null }, { tool_id: 7 }], usage: 'none' }
  expect(rankingIdsFromPayload(payload, 'favorites')).toEqual(['a', '7'])
  expect(rankingIdsFromPayload(payload, 'usage')).toEqual([])
  expect(rankingIdsFromPayload(undefined, 'usage')).toEqual([])
})
