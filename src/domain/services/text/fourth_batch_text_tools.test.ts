import { expect, test } from 'vitest'
import * as FourthBatchTextTools from './fourth_batch_text_tools'

test.each([
  { mode: 'ascending', text: 'b\r\na\rB', sorted: 'B\na\nb' },
  { mode: 'ascending', ignoreCase: true, text: 'b\nApple\napple\nB\na', sorted: 'a\nApple\napple\nb\nB' },
  { mode: 'descending', removeBlank: true, text: 'a\n \u0085\nc\n\nb', sorted: 'c\nb\na' },
  { mode: 'numeric', text: 'x\nitem 10\ny\nitem 9\n-2.5 x\n+3\n1e9', sorted: '-2.5 x\n1e9\n+3\nitem 9\nitem 10\nx\ny' },
  { mode: 'length', text: '三个字\n😀\na\n', sorted: '\na\n😀\n三个字' },
] as const)('lines are sorted: $mode', ({ text, sorted, ...options }) => {
  expect(FourthBatchTextTools.sortLines(text, { ignoreCase: false, removeBlank: false, ...options })).toBe(sorted)
})
