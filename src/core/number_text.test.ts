import { expect, test } from 'vitest'
import { byteSizeText, numberText, parseInteger, parseNumber, readInteger, roundHalfAway } from './number_text'

test.each([
  [1, '1.0'],
  [1n, '1'],
  [0.1 + 0.2, '0.30000000000000004'],
  [-0, '-0.0'],
  [1e20, '100000000000000000000.0'],
  [1e21, '1e+21'],
  [0.000001, '0.000001'],
  [1e-7, '1e-7'],
  [9223372036854775807n, '9223372036854775807'],
])('%s is written %s', (value, text) => {
  expect(numberText(value)).toBe(text)
})

test.each([
  [' 42 ', 42n],
  ['-0x1F', -31n],
  ['9223372036854775807', 9223372036854775807n],
  ['9223372036854775808', 2 ** 63],
  ['+1e3', 1000],
  ['.5', 0.5],
  ['-Infinity', -Infinity],
  ['', undefined],
  ['0b1', undefined],
  ['1,000', undefined],
  ['infinity', undefined],
])('%j reads as %s', (text, value) => {
  expect(parseNumber(text)).toBe(value)
})

test('a real number is no integer', () => {
  expect(parseInteger('1.0')).toBeUndefined()
})

test('typed whole numbers may have the long minus of texts, but only one', () => {
  expect(readInteger('−１２', 'x')).toBe(-12n)
  expect(() => readInteger('1−2', '请输入整数')).toThrow('请输入整数')
})

test('an exact half rounds away from zero', () => {
  expect([2.5, -2.5, -2.4].map(roundHalfAway)).toEqual([3, -3, -2])
})

test('sizes', () => {
  expect([1023, 1536, 20971520].map(byteSizeText)).toEqual(['1023 B', '1.5 KB', '20.00 MB'])
})
