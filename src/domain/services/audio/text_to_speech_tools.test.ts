import { expect, test } from 'vitest'
import { inspect, sentencesOf } from './text_to_speech_tools'

test.each([
  [' \n\u3000', 1, '请输入需要朗读的文本'],
  ['😀'.repeat(5001), 1, '单次最多支持 5000 个字符，请分段处理'],
  ['好', 2.05, '语速必须在 0.5x 到 2.0x 之间'],
  ['好', 0.45, '语速必须在 0.5x 到 2.0x 之间'],
])('%.5j at %d is refused', (text, rate, message) => expect(() => inspect(text, rate)).toThrow(message))

test('blanks around the text do not count', () => {
  expect(inspect(`  ${'😀'.repeat(5000)}\n`, 2).text).toBe('😀'.repeat(5000))
})

test.each([
  [
    '你好！“走吧。”他说……\n圆周率是 3.14。Yes. No?',
    ['你好！', '“走吧。”', '他说……', '圆周率是 三点一四。', 'Yes.', 'No?'],
  ],
  [`${'长'.repeat(150)}，${'句'.repeat(100)}`, [`${'长'.repeat(150)}，`, '句'.repeat(100)]],
  ['😀'.repeat(450), ['😀'.repeat(200), '😀'.repeat(200), '😀'.repeat(50)]],
])('%.20j is spoken in parts', (text, parts) => expect(sentencesOf(text)).toEqual(parts))
