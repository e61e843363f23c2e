import { expect, test } from 'vitest'
import type { Words } from '../words'
import { withEmphasis } from './emphasis'

const word = (text: string, x: number, y: number, size = 12): Words => {
  return { text, x, y, size, width: size * text.length, font: '' }
}

test('dots at characters become their style, those of lists and sentences stay', () => {
  const dot = (x: number, y: number): Words => ({ text: '•', x, y, size: 6, width: 2, font: '' })
  const stop = { ...word('.', 54, 165.7), width: 3.8 }
  const page = {
    words: [
      word('他的话耐人寻味', 50, 100),
      dot(91, 107.5),
      dot(103, 107.5),
      dot(45, 98),
      word('减少填埋', 50, 130),
      stop,
      word('熨帖', 50, 160),
    ],
    marks: [
      { sign: '•', x: 55, y: 116.5, size: 2 },
      { sign: '•', x: 40, y: 126, size: 4 },
    ],
  }
  const { words, marks } = withEmphasis(page)
  expect(words.map(({ text, dots = '' }) => text + dots)).toEqual([
    '他的话',
    '耐人below',
    '寻味',
    '•',
    '减above',
    '少填埋',
    '熨below',
    '帖',
  ])
  expect(marks).toHaveLength(1)
})
