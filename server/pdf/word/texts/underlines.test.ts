import { expect, test } from 'vitest'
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
