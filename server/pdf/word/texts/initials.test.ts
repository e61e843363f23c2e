import { expect, test } from 'vitest'
import { withInitials } from './initials'

test('a big first letter stands before its text, wherever it was drawn', () => {
  const at = (text: string, x: number, y: number, size = 10) => {
    return { text, x, y, width: size * text.length, size, font: '' }
  }
  const title = at('老街', 100, 50, 20)
  const texts = [at('还没有亮，灯', 82, 100), at('已经亮了，街', 82, 116), at('上有人。', 50, 132)]
  const read = withInitials([at('天', 50, 112, 30), title, ...texts])
  expect(read.map(({ text }) => text)).toEqual(['老街', '天', '还没有亮，灯', '已经亮了，街', '上有人。'])
  expect(read[1]).toMatchObject({ size: 10, y: 100 })
})
