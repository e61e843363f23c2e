import { expect, test } from 'vitest'
import * as TextTools from './text_tools'

const cleaned = { trimLines: true, removeEmptyLines: true, ignoreCase: true }
const asTyped = { trimLines: false, removeEmptyLines: false, ignoreCase: false }

test.each([
  ['normalizeWhitespace', ' a \t b \r\n\n\u3000c', cleaned, 'a b\nc'],
  ['normalizeWhitespace', ' a \t b \n  \n', asTyped, ' a b \n \n'],
  ['normalizeWhitespace', ' \n\t\n', cleaned, ''],
  ['reverseCharacters', 'ab\nc😀', asTyped, '😀c\nba'],
  ['reverseLines', 'ab\ncd', asTyped, 'cd\nab'],
  ['sortAscending', 'cherry\nBanana\napple', cleaned, 'apple\nBanana\ncherry'],
  ['sortAscending', 'cherry\nBanana\napple', asTyped, 'Banana\napple\ncherry'],
  ['sortDescending', 'Banana\napple\ncherry', cleaned, 'cherry\nBanana\napple'],
  ['joinLines', 'a\n\nb', cleaned, 'a b'],
  ['joinLines', '一段\n话。\n\nan inter-\nesting\none', asTyped, '一段话。\n\nan interesting one'],
  ['zeroWidthObfuscate', 'a\n\nb', cleaned, 'a\u200b\n\u200bb'],
  ['zeroWidthObfuscate', ' \n ', cleaned, ''],
] as const)('%s makes of %j with %j: %j', (mode, text, options, result) => {
  expect(TextTools.applyMagic(text, { mode, ...options })).toBe(result)
})

test('invisible characters stand between the others', () => {
  expect(TextTools.insertZeroWidth('😀bc')).toBe('😀\u200bb\u200bc')
  expect(TextTools.insertZeroWidth('abcd', { interval: 2, character: '\u200d' })).toBe('ab\u200dcd')
})

test.each([
  ['', {}, '请输入需要处理的文本'],
  ['a', { interval: 0 }, '插入间隔应在 1 到 20 之间'],
  ['a', { interval: 21, character: 'x' }, '插入间隔应在 1 到 20 之间'],
  ['a', { character: 'x' }, '零宽字符类型无效'],
])('hiding characters in %j with %j is refused', (text, options, message) => {
  expect(() => TextTools.insertZeroWidth(text, options)).toThrow(message)
})
