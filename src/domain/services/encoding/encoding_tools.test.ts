import { expect, test } from 'vitest'
import * as EncodingTools from './encoding_tools'

const emoji = '\u{1f600}'

test.each([
  ['5L2g5aW9', '你好'],
  ['\n 5L2g5aW9 \u0085', '你好'],
  ['YQ==', 'a'],
  ['Pz8%2fPj4%2BYQ%3D%3d', '???>>>a'],
  ['data:text/plain;charset=utf-8;base64,YQ==', 'a'],
  ['Pz8_', '???'],
  ['"YQ=="', 'a'],
  ['Subject: =?UTF-8?B?5L2g5aW9?=\n =?gb2312?b?xOO6ww==?= a', 'Subject: 你好你好 a'],
  ['xOO6ww==', '你好'],
  ['  ', ''],
])('Base64 %j is %j', (encoded, text) => expect(EncodingTools.decodeBase64(encoded)).toBe(text))

test.each(['5L2g5', 'Y-=Q', 'YR=='])('Base64 %j is refused', (encoded) =>
  expect(() => EncodingTools.decodeBase64(encoded)).toThrow('请输入有效的 Base64 文本'),
)

test.each(['wA==', 'iVBORw0KGgo='])('the Base64 %s of something else than a text is told so', (encoded) =>
  expect(() => EncodingTools.decodeBase64(encoded)).toThrow('解码后不是文本'),
)

test.each([
  ['a b&c', 'a%20b%26c', 'a%20b&c'],
  ["中-_.!~*'()", "%E4%B8%AD-_.!~*'()", "%E4%B8%AD-_.!~*'()"],
  ['#$&+,/:;=?@', '%23%24%26%2B%2C%2F%3A%3B%3D%3F%40', '#$&+,/:;=?@'],
  ['%20', '%2520', '%2520'],
  ['a\ud83d', 'a%EF%BF%BD', 'a%EF%BF%BD'],
])('%j in an address', (text, component, whole) => {
  expect(EncodingTools.encodeUrl(text, false)).toBe(component)
  expect(EncodingTools.encodeUrl(text, true)).toBe(whole)
})

test('percent escapes are read strictly', () => {
  expect(EncodingTools.decodeUrl('a+b%20c%e4%B8%AD')).toBe('a+b c中')
  expect(EncodingTools.decodeUrl('/搜索?q=%E4%BD%A0')).toBe('/搜索?q=你')
  expect(EncodingTools.decodeUrl('?q=%C4%E3%BA%C3&b=%20')).toBe('?q=你好&b= ')
  expect(EncodingTools.decodeBase64('5L2g\n5aW9\nYQ')).toBe('你好a')
  for (const text of ['100%', '%zz', '%FF']) {
    expect(() => EncodingTools.decodeUrl(text), text).toThrow('输入包含不完整或无效的百分号编码')
  }
})

test('Unicode escapes', () => {
  expect(EncodingTools.encodeUnicodeEscapes(`你A${emoji}\n`)).toBe('\\u4f60\\u0041\\ud83d\\ude00\\u000a')
  expect(EncodingTools.decodeUnicodeEscapes('x\\u0041y\\u4F60\\ud83d\\ude00\\u12\\U0041')).toBe(
    `xAy你${emoji}\\u12\\U0041`,
  )
  expect(EncodingTools.decodeUnicodeEscapes('%u4F60 \\u{1f600} 5%')).toBe(`你 ${emoji} 5%`)
  expect(EncodingTools.decodeUnicodeEscapes('\\U0001f600 \\\\u4f60 &#x4F60;&#20320;')).toBe(`${emoji} 你 你你`)
  expect(EncodingTools.decodeUnicodeEscapes('U+4F60、U+1F600')).toBe(`你、${emoji}`)
  const long = `${emoji}中a`.repeat(3000)
  expect(EncodingTools.decodeUnicodeEscapes(EncodingTools.encodeUnicodeEscapes(long))).toBe(long)
  expect(() => EncodingTools.decodeUnicodeEscapes('hello \\u12')).toThrow('未找到有效的 \\uXXXX 转义序列')
})

test.each([
  ['1,024', 10, 16, '400'],
  ['ff', 16, 10, '255'],
  ['0x1F', 16, 10, '31'],
  ['-FF', 16, 2, '-11111111'],
  ['1010 0101', 2, 8, '245'],
  ['-0', 10, 2, '0'],
  ['−5', 10, 2, '-101'],
  ['+1_000', 8, 10, '512'],
  ['12345678901234567890123456789012345678901', 10, 16, '2447db449988978536bf5bbbe40e766c35'],
])('%s from base %i to %i', (text, from, to, converted) =>
  expect(EncodingTools.convertRadix(text, from, to, false)).toBe(converted),
)

test.each([
  ['0xG1', 16, 10, '输入不是有效的 十六进制数值'],
  ['102', 2, 10, '输入不是有效的 二进制数值'],
  ['1.5', 10, 2, '输入不是有效的 十进制数值'],
  ['-', 8, 10, '输入不是有效的 八进制数值'],
  [' ,_ ', 10, 2, '请输入要转换的数值'],
  ['1', 3, 10, '仅支持二、八、十、十六进制'],
])('%j from base %i to %i is refused', (text, from, to, message) =>
  expect(() => EncodingTools.convertRadix(text, from, to, false)).toThrow(message),
)

test('hexadecimal letters follow the setting', () => {
  expect(EncodingTools.convertRadix('255', 10, 16, true)).toBe('FF')
})
