import { expect, test } from 'vitest'
import { textOf } from '../paragraphs/lines'
import { linesOf } from '../paragraphs/lines_of_words'
import { recognisedWords } from './recognised_words'

test('recognised words have no blanks within Chinese texts, and one size where their lines are alike', () => {
  const places = [
    ['劳 动', 0, 20, 14],
    ['合同', 36, 20, 2],
    [':', 60, 20, 14],
    ['2026', 80, 20, 14],
    ['年', 104, 20, 14],
    ['盖章', 180, 20, 14],
    ['第 一 条', 0, 40, 12],
    ['标题', 0, 80, 26],
  ] as const
  const words = places.map(([text, x, y, size]) => ({ text, x, y, size, width: 20, font: '' }))
  const lines = linesOf(recognisedWords(words))
  expect(lines.map(textOf)).toEqual(['劳动合同:2026年 盖章', '第一条', '标题'])
  expect(new Set(lines.slice(0, 2).flatMap((line) => line.words.map(({ size }) => size))).size).toBe(1)
  expect(lines[2]?.size).toBe(26)
})
