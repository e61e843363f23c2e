import { expect, test } from 'vitest'
import * as TelegraphCodeTools from '@/domain/services/encoding/telegraph_code_tools'
import { telegraphCharacters } from './telegraph_characters'

const encode = (text: string) => TelegraphCodeTools.encode(text, telegraphCharacters)
const decode = (text: string) => TelegraphCodeTools.decode(text, telegraphCharacters)

test('the table has the characters that the page promises', () => {
  expect(new Set(telegraphCharacters).size - 1).toBe(7078)
  expect([...telegraphCharacters]).toHaveLength(9695)
})

test.each([
  ['中国人民', '0022 0948 0086 3046'],
  ['一与专业东万丘乒乓京海电报码', '0001 5280 1413 2814 2639 8001 8002 8003 8004 0079 3189 7193 1032 4316'],
  ['\u{30fa0}', '7016'],
])('%s is %s', (text, codes) => {
  expect(encode(text)).toEqual({ text: codes, unmapped: [] })
  expect(decode(codes)).toEqual({ text, unmapped: [] })
})

test('what has no code is named once, blanks and separators are skipped', () => {
  expect(encode('中A\u3000國A\n国')).toEqual({ text: '0022 0948', unmapped: ['A', '國'] })
  expect(decode(' 0022,，;；0948\n').text).toBe('中国')
  expect(decode('００２２、０９４８').text).toBe('中国')
})

test.each([
  [encode, ' \u3000\n', '请输入需要编码的中文'],
  [encode, 'ABC', '输入内容中没有可编码的收录汉字'],
  [decode, ' ,\n', '请输入四位电报码'],
  [decode, '0022 12 abcd 9999 12', '码组必须为四位数字：12、abcd、12'],
  [decode, '0022 9999 0000 0024', '未收录的电报码：9999、0000、0024'],
])('%o refuses %j', (convert, text, message) => expect(() => convert(text)).toThrow(message))
