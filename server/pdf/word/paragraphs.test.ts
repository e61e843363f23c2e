import { expect, test } from 'vitest'
import { paragraphsOf } from './paragraphs'
import { withAccents, withVariants } from './plain_characters'

test('the gaps of a stretched Chinese line are no spaces, typed ones stay', () => {
  const read = (text: string) => {
    const words = { text, x: 0, y: 20, width: 10 * text.length, size: 10, font: '' }
    return paragraphsOf([words])[0]?.lines[0].words[0].text
  }
  expect(read('如 果 需 要 对 dpkg 元 数 据 进 行 更 复 杂 的 搜 索， 你')).toBe(
    '如果需要对 dpkg 元数据进行更复杂的搜索，你',
  )
  for (const typed of ['日 一 二 三 四 五 六', '姓 名：张三 李四 王五 赵六']) expect(read(typed)).toBe(typed)
})

test('accents that were drawn over their letters are part of them', () => {
  expect(withAccents('D´ebut, mati`ere `a Sa´ıda, 45´N, `a`, ˆx')).toBe('Début, matière à Saída, 45´N, `a`, ˆx')
})

test('digits of another style are digits', () => {
  expect(withVariants('B\u0004 \u0080', Object.assign([], { 4: 'four.oldstyle', 128: 'a.sc' }))).toBe('B4 a')
})
