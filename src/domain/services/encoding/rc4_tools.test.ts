import { expect, test } from 'vitest'
import * as Rc4Tools from './rc4_tools'

// RFC 6229: what a text of zeros becomes is the key's stream.
test.each([
  ['\u0001\u0002\u0003\u0004\u0005', 'b2396305f03dc027ccc3524a0a1118a8'],
  [
    '\u0001\u0002\u0003\u0004\u0005\u0006\u0007\u0008\u0009\u000a\u000b\u000c\u000d\u000e\u000f\u0010',
    '9ac7cc9a609d1ef7b2932899cde41b97',
  ],
])('the stream of the key %j', (key, stream) => {
  expect(Rc4Tools.encrypt('\0'.repeat(16), key, 'hex')).toBe(stream)
})

test('both forms read back, with white space anywhere', () => {
  const text = '你好 \u{1f600}\n'
  const key = '密钥 '
  for (const format of ['base64', 'hex'] as const) {
    const encrypted = Rc4Tools.encrypt(text, key, format)
    expect(Rc4Tools.decrypt(encrypted.replace(/.{3}/g, '$& \n'), key, format)).toBe(text)
  }
  expect(Rc4Tools.decrypt(Rc4Tools.encrypt(text, key, 'hex').toUpperCase(), key, 'hex')).toBe(text)
})

test('a key has 1 to 256 bytes', () => {
  expect(Rc4Tools.encrypt('a', '密'.repeat(85), 'hex')).toHaveLength(2)
  expect(() => Rc4Tools.encrypt('a', '密'.repeat(86), 'hex')).toThrow('密钥不能超过 256 字节')
  expect(() => Rc4Tools.encrypt('a', '', 'hex')).toThrow('请输入密钥')
  expect(() => Rc4Tools.encrypt('', '', 'hex')).toThrow('请输入需要加密的文本')
})

test.each([
  [' ', '', '请输入 RC4 密文'],
  ['abc', '', '解密失败，请检查密钥、格式和密文内容'],
  ['abcd', '', '请输入密钥'],
  // "你" under another key
  ['e0b1d3', 'key', '解密失败，请检查密钥、格式和密文内容'],
])('%j is refused', (text, key, message) => expect(() => Rc4Tools.decrypt(text, key, 'hex')).toThrow(message))
