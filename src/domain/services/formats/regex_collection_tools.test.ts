import { expect, test } from 'vitest'
import { regexPresets } from '@/data/reference/regex_presets'
import { categories, search } from './regex_collection_tools'

test('every expression finds its sample', () => {
  for (const { pattern, sample } of regexPresets) expect(sample).toMatch(new RegExp(pattern))
})

test.each([
  ['日期', ' ', 'date-ymd time-hms'],
  ['全部', 'IPV4', 'ipv4'],
  ['全部', '邮箱', 'email'],
  [
    '全部',
    '\\d',
    'ipv4 mobile-cn identity-cn plate-cn company-cn landline-cn postcode-cn integer decimal date-ymd time-hms',
  ],
  ['全部', 'email', ''],
])('in %s, "%s" finds "%s"', (category, query, ids) => {
  const found = search(regexPresets, category, query)
  expect(found.map(({ id }) => id).join(' ')).toBe(ids)
})

test('the categories stand in the order of the list', () => {
  expect(categories(regexPresets)).toEqual(['全部', '网络', '号码', '数字', '开发', '日期', '文本'])
})
