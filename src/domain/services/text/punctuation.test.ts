import { expect, test } from 'vitest'
import { convertPunctuation } from './punctuation'

test('punctuation is converted both ways, everything else stays', () => {
  expect(convertPunctuation('，。！？：；（）【】《》“”‘’、\u3000…—😀a', true)).toBe(`,.!?:;()[]<>""'',\x20…—😀a`)
  expect(convertPunctuation('「『好』」……9～12点', true)).toBe(`"'好'"...9~12点`)
  expect(convertPunctuation(`,.!?:;()[]<>"' 3.14`, false)).toBe(`，。！？：；（）【】《》"' 3.14`)
  expect(convertPunctuation('1. 好...12:30见 http://a.example/x?y=1,价1,234.50元.', false)).toBe(
    '1. 好……12:30见 http://a.example/x?y=1，价1,234.50元。',
  )
  expect(convertPunctuation('你好, 世界. 晴 (热) ; 买 - 卖', false)).toBe('你好，世界。晴（热）；买 - 卖')
  expect(convertPunctuation('读J. K. Rowling (London),好看!Really?', false)).toBe(
    '读J. K. Rowling（London），好看！Really？',
  )
  expect(convertPunctuation('用C#,.NET 写, 见 .gitignore.', false)).toBe('用C#，.NET 写，见 .gitignore。')
  const digits = '1'.repeat(300_000)
  expect(convertPunctuation(`x${digits}.`, false)).toBe(`x${digits}。`)
})
