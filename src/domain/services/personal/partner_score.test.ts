import { expect, test } from 'vitest'
import { scoreOf, traits, verdictOn } from './partner_score'

test('all merits and all drawbacks', () => {
  expect(traits).toHaveLength(32)
  expect(scoreOf(traits.filter(({ points }) => points > 0))).toBe(4580)
  expect(scoreOf(traits.filter(({ points }) => points < 0))).toBe(-1100)
})

test.each([
  [-1100, 1.5, '一星女友，需要更多沟通'],
  [599, 1.5, '一星女友，需要更多沟通'],
  [600, 2, '一星女友，需要更多沟通'],
  [1000, 2.5, '一星女友，需要更多沟通'],
  [2399, 3.5, '三星女友，潜力不错'],
  [2400, 4, '四星女友，十分优秀'],
  [3200, 5, '极品女友，值得珍惜'],
])('%i points are %d stars', (score, stars, comment) => {
  expect(verdictOn(score)).toMatchObject({ stars, comment })
})
