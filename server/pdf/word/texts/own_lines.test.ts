import { expect, test } from 'vitest'
import { withOwnLines } from './own_lines'

const word = (text: string, x: number, y = 100) => ({ text, x, y, width: 10 * text.length, size: 10, font: '' })
const names = [word('甲方：', 0), word('乙方：', 200)]
const frame = [word('名称', 70, 112), word('说明', 0)]

test.each([
  ['behind a tab', names, 101, 60, 160, '甲方：|__|乙方：'],
  ['behind another blank', [word('例：', 0), word('____', 30)], 101, 80, 120, '例：|__|__'],
  ['before a unit', [word('年', 100)], 101, 40, 98, '__|年'],
  ['of a frame with a text', frame, 101, 60, 160, '名称|说明'],
  ['that strikes out a part of a text', [word('原价三十元', 0)], 96.5, 20, 50, '原价|~三十元~'],
  ['of a drawing, which goes on beside the text', [word('三十元', 20)], 96.5, 0, 200, '三十元'],
])('a line %s', (_, words, at, from, to, expected) => {
  const rule = { isLevel: true, at, from, to, thickness: 1, colour: '000000' }
  const found = withOwnLines(words, [rule])
  const texts = found.words.map(({ text, isStruck }) => (isStruck ? `~${text}~` : text.replace(/_+/, '__')))
  expect(texts.join('|')).toBe(expected)
  expect(found.rules).toHaveLength(/_|~/.test(expected) ? 0 : 1)
})
