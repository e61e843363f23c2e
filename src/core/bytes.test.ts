import { expect, test } from 'vitest'
import { decodeUtf8, encodeUtf8, fromBase64, fromHex, toBase64, toHex } from './bytes'
import { FormatError } from './errors'

// RFC 4648, section 10
test.each([
  ['', ''],
  ['f', 'Zg=='],
  ['fo', 'Zm8='],
  ['foo', 'Zm9v'],
  ['foob', 'Zm9vYg=='],
  ['fooba', 'Zm9vYmE='],
  ['foobar', 'Zm9vYmFy'],
])('Base64 of %j is %j', (text, encoded) => {
  expect(toBase64(encodeUtf8(text))).toBe(encoded)
  expect(decodeUtf8(fromBase64(encoded))).toBe(text)
})

test('both Base64 alphabets are read, and large data survives', () => {
  expect(toHex(fromBase64('-_+/'))).toBe('fbffbf')
  const bytes = Uint8Array.from({ length: 100_001 }, (_, at) => (at * 7919) >> 3)
  expect(toHex(fromBase64(toBase64(bytes)))).toBe(toHex(bytes))
})

test.each(['Zg', 'Zg=', 'Zh==', 'Zg==Zg==', 'Zm 9', 'Z===', '====', 'Zm9中', '='])('%j is no Base64', (text) => {
  expect(() => fromBase64(text)).toThrow(FormatError)
})

test('hex', () => {
  expect(toHex(encodeUtf8('中'))).toBe('e4b8ad')
  expect(decodeUtf8(fromHex('E4B8AD'))).toBe('中')
  for (const text of ['abc', 'zz', '+1']) expect(() => fromHex(text)).toThrow(FormatError)
})

test('UTF-8 is read strictly', () => {
  expect(decodeUtf8(fromHex('efbbbf61'))).toBe('\ufeffa')
  for (const malformed of ['ff', 'c080', 'eda080', 'e4b8']) {
    expect(() => decodeUtf8(fromHex(malformed)), malformed).toThrow(FormatError)
  }
})
