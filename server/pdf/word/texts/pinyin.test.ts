import { expect, test } from 'vitest'
import { withPinyin } from './pinyin'

type Place = readonly [text: string, x: number, y: number, size: number]
const rule = { isLevel: true, at: 105, from: 0, to: 200 }

test.each<[string, readonly Place[], string, boolean?]>([
  [
    'over its characters',
    [
      ['chūntiān', 0, 100, 10],
      ['春天来', 5, 120, 20],
    ],
    'chūn春 tiān天 来',
  ],
  [
    'wider than its characters',
    [
      ['wǒ ài běi jīng', 0, 100, 12],
      ['我爱北京', 0, 120, 12],
    ],
    'wǒ我 ài爱 běi北 jīng京',
  ],
  [
    'under its characters',
    [
      ['苹果', 0, 84, 20],
      ['píngguǒ', 0, 96, 10],
      ['香蕉', 0, 130, 20],
    ],
    '苹果 píngguǒ 香蕉',
  ],
  [
    'in the cell above',
    [
      ['píngguǒ', 0, 100, 10],
      ['苹果', 0, 120, 20],
    ],
    'píngguǒ 苹果',
    true,
  ],
  [
    'that is English',
    [
      ['a banana', 0, 100, 10],
      ['香蕉', 0, 120, 20],
    ],
    'a banana 香蕉',
  ],
])('pinyin %s', (_, places, expected, isInTable = false) => {
  const words = places.map(([text, x, y, size]) => {
    const width = text.length * size * (/[a-z]/.test(text) ? 0.5 : 1)
    return { text, x, y, size, width, font: '' }
  })
  const found = withPinyin(words, isInTable ? [rule] : [])
  expect(found.map(({ text, pinyin }) => `${pinyin?.text ?? ''}${text}`).join(' ')).toBe(expected)
})
