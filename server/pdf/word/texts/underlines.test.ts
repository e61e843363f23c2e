import { expect, test } from 'vitest'
import type { DrawnRule } from '../tables/drawn_lines'
import type { Words } from '../words'
import { withUnderlines } from './underlines'

const word = (text: string, x: number, y = 100) => ({ text, x, y, width: 10 * text.length, size: 10, font: '' })

test('a line that begins before a name and ends behind it is a line to write on at both of its sides', () => {
  const line = { isLevel: true, at: 102, from: 50, to: 130, thickness: 1, colour: '000000' }
  const blank = { ...word(' ', 105), width: 27 }
  const textsOf = (next: number) =>
    withUnderlines([word('李雷雷', 75), blank, word('同学：', next)], [line], 500).map(({ text }) => text)
  expect(textsOf(132)).toEqual(['_____', '李雷雷', '_____', '同学：'])
  expect(textsOf(200)[0]).toBe('李雷雷')
})

test('what was filled in within a cell has its line there, also beside the name', () => {
  const place = { column: 0, row: 0, columns: 1, rows: 1, isOpen: false }
  const cell = { ...place, left: 45, top: 85, right: 300, bottom: 110 }
  const line = { isLevel: true, at: 102, from: 80, to: 130, thickness: 1, colour: '000000' }
  const [before, behind] = [80, 115].map((x) => ({ ...word(' ', x), width: 15 })) as [Words, Words]
  const words = [
    { ...word('姓名：', 50), cell },
    before,
    { ...word('李雷', 95), cell },
    behind,
    { ...word('关系：', 132), cell },
  ]
  const read = (rule: DrawnRule) => withUnderlines(words, [rule], 500).filter((part) => part.cell === cell)
  expect(read(line).map(({ text, isUnderlined }) => [text, isUnderlined])).toEqual([
    ...[
      ['姓名：', undefined],
      ['___', undefined],
    ],
    ...[
      ['李雷', true],
      ['___', undefined],
    ],
    ['关系：', undefined],
  ])
  // The line below a row.
  expect(read({ ...line, from: 45, to: 300 }).some(({ isUnderlined }) => isUnderlined)).toBe(false)
})

test('a line that is a little longer than its title at both ends is none of its letters, and no line to write on', () => {
  const line = { isLevel: true, at: 104, from: 85, to: 195, thickness: 1, colour: '000000' }
  const title = { ...word('电子发票', 100), y: 98, width: 80, size: 20 }
  const words = withUnderlines([title, word('发票号码', 201, 91), word('开票日期', 201, 104.5)], [line], 500)
  expect(words.map(({ text }) => text)).toEqual(['电子发票', '发票号码', '开票日期'])
  expect(words[0]?.isUnderlined).toBeUndefined()
})

test('a line that is much longer than its title at both ends is none of its letters', () => {
  const line = { isLevel: true, at: 104, from: 50, to: 222, thickness: 1, colour: '000000' }
  // The last letter has room behind it, as all others.
  const title = [0, 1, 2, 3].map((at) => ({ ...word('收款收据'.charAt(at), 100 + 20 * at), width: 12, size: 12 }))
  const words = withUnderlines(title, [line], 500)
  expect(words.map(({ text, isUnderlined }) => [text, isUnderlined])).toEqual(
    [...'收款收据'].map((text) => [text, undefined]),
  )
})

test.each([
  ['right under', 99],
  ['further below', 92],
])('a line %s the heading of a column is no line to write on beside a dish of the column before it', (_, y) => {
  const line = { isLevel: true, at: 102, from: 130, to: 300, thickness: 1, colour: '000000' }
  const heading = { ...word('时令蔬菜', 130, y), width: 72, size: 18 }
  const words = withUnderlines([word('宫保虾球', 50), word('元', 111), heading], [line], 500)
  expect(words.map(({ text }) => text)).toEqual(['宫保虾球', '元', '时令蔬菜'])
})
