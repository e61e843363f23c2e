import { expect, test } from 'vitest'
import type { AreaPainter } from '../figures/area_painter'
import { withLateWords } from './late_words'
import { withFormulas } from './with_formulas'

type Place = readonly [text: string, x: number, y: number, width: number, size?: number]
/** How far the ink of a sign reaches down, and from where. */
type Ink = readonly [text: string, x: number, y: number, top: number, bottom: number]

const paint: AreaPainter = async (areas) =>
  areas.map(({ left: x, top: y, right, bottom }) => {
    const pixels = { width: 4, height: 4, data: new Uint8Array(4 * 4 * 4).fill(255) }
    return { x, y, width: right - x, height: bottom - y, pixels }
  })

const equations: readonly Place[] = [
  ['解方程组', 50, 100, 40],
  ['{', 92, 100, 6],
  ['x+y=7', 100, 93, 30],
  ['2x−y=2', 100, 107, 36],
  ['并检验', 140, 100, 30],
]
const half: readonly Place[] = [
  ['(', 50, 88, 5],
  ['1', 56, 93, 5],
  ['2', 56, 107, 5],
  [')', 62, 88, 5],
  ['−1', 67, 90, 8, 7],
  ['+3', 76, 100, 12],
]

test.each<[string, readonly Place[], readonly Ink[], string]>([
  ['equations behind a brace', equations, [['{', 92, 100, 84, 112]], '解方程组 [picture] 并检验'],
  [
    'an integral that hangs from its upper end, with its number as text',
    [
      ['2.', 50, 100, 8],
      ['∫', 62, 86, 6],
      ['1', 69, 89, 4, 7],
      ['0', 66, 109, 4, 7],
      ['x', 74, 100, 5],
      ['dx', 80, 100, 10],
      ['(1)', 200, 100, 12],
    ],
    [['∫', 62, 86, 86, 108]],
    '2. [picture] (1)',
  ],
  [
    'a fraction between large brackets',
    half,
    [
      ['(', 50, 88, 86, 109],
      [')', 62, 88, 86, 109],
    ],
    '( 1/2 ) −1 +3',
  ],
  ['a usual bracket', [...half.slice(0, 1), ['x', 56, 88, 5]], [['(', 50, 88, 80, 90]], '( x'],
  [
    'the name of a sign',
    [
      ['求和符号', 50, 100, 40],
      ['∑', 92, 100, 8],
    ],
    [['∑', 92, 100, 92, 102]],
    '求和符号 ∑',
  ],
  [
    'ions, limits, angles and what is not equal',
    [
      ['SO', 0, 100, 14],
      ['2−', 14, 96, 8, 7],
      ['4', 14, 102, 4, 7],
      ['lim', 30, 100, 12],
      ['n→∞', 29, 107, 14, 7],
      ['60', 50, 100, 10],
      ['◦', 60, 96, 4, 7],
      ['a', 70, 100, 5],
      ['\u0338', 77, 100, 0],
      ['=1', 77, 100, 12],
    ],
    [],
    'SO 4 2− lim n→∞ 60 ° a ≠1',
  ],
  [
    'signs that consist of two, digits that repeat and the conditions of a reaction',
    [
      ['△ABC', 0, 100, 30],
      ['∼', 32, 97, 8],
      ['=', 32, 100.5, 8],
      ['△DEF', 42, 100, 30],
      ['0.', 80, 100, 8],
      ['˙', 89, 98, 3],
      ['1 ˙', 88, 100, 9],
      ['6', 93, 100, 5],
      ['点燃', 122, 93, 12, 6],
      ['→', 120, 100, 16],
      ['光能', 161, 93, 12, 6],
      ['−', 160, 100, 8],
      ['→', 166, 100, 10],
      ['叶绿体', 159, 107, 18, 6],
    ],
    [],
    '△ABC ≅ △DEF 0. 1̇ 6̇ 点燃→ 光能→叶绿体',
  ],
  [
    'letters under accents and arrows',
    [
      ['\u20d7', 5, 100, 0],
      ['a', 1, 100, 6],
      ['= ^', 10, 100, 15],
      ['y', 20, 100, 5],
      ['−', 40, 92, 8],
      ['→', 46, 92, 10],
      ['AB', 41, 100, 14],
      ['x→0', 60, 100, 20],
    ],
    [],
    'a\u20d7 = ŷ A\u20d7B\u20d7 x→0',
  ],
])('%s', async (_, places, inks, expected) => {
  const words = places.map(([text, x, y, width, size = 10]) => ({ text, x, y, width, size, font: '' }))
  const signs = inks.map(([text, x, y, top, bottom]) => ({ text, x, y, top, bottom, left: x, right: x + 5 }))
  const bar = { isLevel: true, at: 97.5, from: 55, to: 62, thickness: 0.4, colour: '000000' }
  const found = await withFormulas(words, places === half ? [bar] : [], signs, paint)
  expect(found.words.map(({ text, picture }) => (picture ? '[picture]' : text)).join(' ')).toBe(expected)
  // One line each: marks are near it.
  if (inks.length === 0 || places === half) {
    const marks = found.words.filter(({ size }) => size < 10)
    expect(marks.every(({ y }) => Math.abs(y - 100) < 5)).toBe(true)
  }
})

test('formulas that were drawn behind all other texts come back to their lines', () => {
  const word = ([text, x, y, width]: Place) => ({ text, x, y, width, size: 10, font: '' })
  const texts: readonly Place[] = [
    ['当', 50, 100, 10],
    ['时成立', 85, 100, 30],
    ['结论', 50, 150, 20],
    ['x', 62, 100, 5],
    ['>0', 69, 100, 14],
    ['y=1', 90, 125, 20],
  ]
  const orderOf = (places: readonly Place[]) =>
    withLateWords(places.map(word))
      .map(({ text }) => text)
      .join(' ')
  expect(orderOf(texts)).toBe('当 x >0 时成立 y=1 结论')
  const nextColumn = texts.map(([text, x, y, width], at): Place => [text, at > 2 ? x + 200 : x, y, width])
  expect(orderOf(nextColumn)).toBe('当 时成立 结论 x >0 y=1')
})
