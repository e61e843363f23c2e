import { expect, test } from 'vitest'
import * as ToolRegistry from '@/data/catalog/tool_registry'
import { buildRatingRanking, formatRatingAverage, parseRatingRows } from './tool_rating_ranking'

test('rated tools are numbered in the order of the gateway, each once', () => {
  const ratings = [
    { tool_id: 'json-formatter', average: 4.5, count: 12.9 },
    { tool_id: 'not-offered', average: 5, count: 1 },
    'not a row',
    { tool_id: 'currency', average: null },
    { tool_id: 'json-formatter', average: 1, count: 1 },
  ]
  const ranking = buildRatingRanking(parseRatingRows({ ratings }), ToolRegistry.visible())
  expect(ranking.map(({ tool, ...entry }) => ({ id: tool.id, ...entry }))).toEqual([
    { id: 'json-formatter', rank: 1, average: 4.5, count: 12 },
    { id: 'currency', rank: 2 },
  ])
  expect(parseRatingRows({ ratings: 'none' })).toEqual([])
})

test.each([
  [4, '4'],
  [4.5, '4.5'],
  [4.05, '4.05'],
  [4.567, '4.57'],
  [0, '0'],
  [10, '10'],
])('an average of %d reads %s', (average, text) => {
  expect(formatRatingAverage(average)).toBe(text)
})
