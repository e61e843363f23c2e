import { expect, test } from 'vitest'
import { fittedFontSize } from './fitted_font_size'

const base = { baseSize: 20, minFontSize: 9, maxLines: 1, measure: (text: string) => text.length * 20 }

test.each([
  ['an empty text keeps its size', { text: '', width: 50 }, 20],
  ['so does one without a known width', { text: '八个字的一行标题', width: 0 }, 20],
  ['one that fits', { text: '八个字的一行标题', width: 160 }, 20],
  ['a longer one shrinks in proportion', { text: '八个字的一行标题', width: 120 }, 14.9],
  ['but not below the smallest size', { text: '八个字的一行标题', width: 40 }, 9],
  ['two lines hold twice as much', { text: '八个字的一行标题', width: 80, maxLines: 2 }, 20],
  ['but one line that nearly fits does not break', { text: '八个字的一行标题', width: 140, maxLines: 2 }, 17.3],
  ['and shrink until they do', { text: '八个字的一行标题', width: 60, maxLines: 2 }, 14.9],
  ['words stay whole', { text: 'Markdown 编辑', width: 100, maxLines: 2 }, 12.4],
])('%s', (_, fit, size) => {
  expect(fittedFontSize({ ...base, ...fit })).toBe(size)
})
