import { expect, test } from 'vitest'
import { generate } from './barcode_tools'

test.each([
  ['ean13', '6901234567891', 'EAN-13 条码的最后一位是校验码，应为 2，不是 1'],
  ['upcA', '1234', 'UPC-A 条码需要 12 位数字，或不含校验码的 11 位，现在是 4 位'],
  ['code39', 'ABc', 'Code 39 条码不能包含“c”，只能用大写字母、数字、空格和 - . $ / + %'],
  ['code128', '编号 1', 'Code 128 条码不能包含“编”，只能用英文字母、数字和英文符号'],
] as const)('%s refuses %s', (format, data, why) => {
  expect(() => generate(data, format, 520, 180, true)).toThrow(why)
})

test('without text all bars have the full height, and there is still a text element', () => {
  const svg = generate(' 6 901234 567892 ', 'ean13', 190, 100, false)
  expect(svg.match(/v[\d.]+/g)).toEqual(Array(30).fill('v100.00000'))
  expect(svg).toMatch(/<text [^>]*><\/text>/)
})

test('the number of a book is its barcode', () => {
  const [asPrinted, digits] = ['ISBN 978-7-302-42328-7', '9787302423287'].map((data) => {
    return generate(data, 'ean13', 520, 180, true)
  })
  expect(asPrinted).toBe(digits)
})

test('guards reach down between the digits, which stand below the others', () => {
  const svg = generate('6901234567892', 'ean13', 520, 180, true)
  expect(svg.match(/v162\.00000/g)).toHaveLength(6)
  expect(svg.match(/v135\.00000/g)).toHaveLength(24)
  expect(svg).toContain('font-size: 36.00000px')
  expect(svg.match(/y="171\.00000"/g)).toHaveLength(13)
})
