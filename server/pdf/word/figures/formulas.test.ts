import { expect, test } from 'vitest'
import type { Box } from '../tables/drawn_lines'
import { withFormulas } from './formulas'

type Place = readonly [text: string, x: number, y: number, width: number, font?: string]

const paint = async ({ left: x, top: y, right, bottom }: Box) =>
  ({ type: 'png', data: Buffer.from(''), x, y, width: right - x, height: bottom - y }) as const

test.each<[string, readonly Place[], string]>([
  [
    'a system of equations within its line',
    [
      ['解方程组', 50, 100, 40],
      ['{', 92, 100, 6],
      ['x+y=7', 100, 93, 30],
      ['2x−y=2', 100, 107, 36],
      ['并检验', 140, 100, 30],
    ],
    '解方程组 [picture] 并检验',
  ],
  [
    'an integral that hangs from its upper end',
    [
      ['2.', 50, 100, 8],
      ['求', 62, 100, 10],
      ['∫', 74, 86, 6, 'CMEX10'],
      ['1', 80, 89, 4],
      ['0', 78, 109, 4],
      ['xdx', 86, 100, 15, 'CMMI10'],
    ],
    '2. 求 [picture]',
  ],
  [
    'a bracket in its line',
    [
      ['f', 50, 100, 5],
      ['(', 55, 100, 4],
      ['x', 59, 100, 5],
      [')', 64, 100, 4],
    ],
    'f ( x )',
  ],
  [
    'a name of the sign',
    [
      ['求和符号', 50, 100, 40],
      ['∑', 92, 100, 8],
    ],
    '求和符号 ∑',
  ],
])('%s', async (_, places, expected) => {
  const words = places.map(([text, x, y, width, font = '']) => ({ text, x, y, width, size: 10, font }))
  const found = await withFormulas(words, [], paint)
  expect(found.words.map(({ text, picture }) => (picture ? '[picture]' : text)).join(' ')).toBe(expected)
})
