import { expect, test } from 'vitest'
import { textOf } from './lines'
import { linesOf } from './lines_of_words'
import { topDown } from './top_down'

test.each([
  [
    'a signature that was drawn last',
    [
      ['正文', 50, 100],
      ['联系人', 50, 200],
      ['签名', 300, 150],
    ],
    ['正文', '签名', '联系人'],
  ],
  [
    'what stands at the right border',
    [
      ['班主任', 300, 100],
      ['课程表', 150, 50],
      ['学期', 50, 100],
    ],
    ['课程表', '学期 班主任'],
  ],
  [
    'columns',
    [
      ['左一', 50, 100],
      ['左二', 50, 115],
      ['右一', 300, 100],
      ['右二', 300, 115],
    ],
    ['左一', '左二', '右一', '右二'],
  ],
] as const)('%s: each line stands where it is read', (_, places, texts) => {
  const words = places.map(([text, x, y]) => ({ text, x, y, width: 10 * text.length, size: 10, font: '' }))
  expect(topDown(linesOf(words)).map(textOf)).toEqual(texts)
})
