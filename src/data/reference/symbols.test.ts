import { expect, test } from 'vitest'
import { codePoints, entriesIn, filter, search } from '@/domain/services/text/symbol_catalog_tools'
import { allEmoji } from './all_emoji'
import { emoji } from './emoji'
import { symbols } from './symbols'

test.each([
  { category: '全部', query: ' 乘号', found: '×' },
  { category: '全部', query: '元', found: '¥' },
  { category: '全部', query: '五角星', found: '★☆' },
  { category: '全部', query: '爱心', found: '♥♡' },
  { category: '全部', query: '对勾', found: '√✓' },
  { category: '货币', query: '元符号', found: '¥$€₩' },
  { category: '全部', query: 'u+2192', found: '→' },
  { category: '全部', query: 'Ω', found: 'Ω' },
  { category: '全部', query: 'Ｕ＋２１９０', found: '←' },
  { category: '数学', query: '元', found: '' },
])('the symbols of $category called "$query"', ({ category, query, found }) => {
  expect(
    filter(symbols, category, query)
      .map(({ symbol }) => symbol)
      .join(''),
  ).toBe(found)
})

test.each([
  { category: '手势', query: '同意', found: ['赞', '握手'] },
  { category: '全部', query: ' LOL ', found: ['喜极而泣'] },
  { category: '全部', query: 'fe0f', found: ['胜利手势', '女医务人员', '飞机', '红心', '警告', '回收'] },
])('the emoji of $category called "$query"', ({ category, query, found }) => {
  expect(search(emoji, category, query).map(({ name }) => name)).toEqual(found)
})

test.each([
  ['红包', '🧧'],
  ['中国国旗', '🇨🇳'],
  ['圣诞树', '🎄'],
  ['狗头', '🐶'],
])('among all emoji, %s is %s', (query, found) => {
  expect(search(entriesIn(allEmoji), '全部', query).map(({ symbol }) => symbol)).toEqual([found])
})

test('an emoji made of several characters is one picture', () => {
  const pictures = new Intl.Segmenter('zh')
  expect(emoji.filter(({ symbol }) => [...pictures.segment(symbol)].length !== 1)).toEqual([])
  const doctor = emoji.find(({ name }) => name === '女医务人员')
  expect(doctor && codePoints(doctor)).toBe('U+1F469 U+200D U+2695 U+FE0F')
})
