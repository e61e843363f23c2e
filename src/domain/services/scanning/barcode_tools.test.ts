import { expect, test } from 'vitest'
import { generate } from './barcode_tools'

test.each([
  ['ean13', '6901234567891', '"6901234567891" to EAN 13 Barcode, checksum "1" should be "2"'],
  ['upcA', '1234', '"1234" to UPC A Barcode, it is not 12 digits'],
  ['code39', 'ABc', '"c" to CODE 39 Barcode'],
  ['code128', '编号 1', '"编" to CODE 128 Barcode'],
] as const)('%s refuses %s', (format, data, why) => {
  expect(() => generate(data, format, 520, 180, true)).toThrow(`Unable to encode ${why}`)
})

test('without text all bars have the full height, and there is still a text element', () => {
  const svg = generate(' 6901234567892 ', 'ean13', 190, 100, false)
  expect(svg.match(/v[\d.]+/g)).toEqual(Array(30).fill('v100.00000'))
  expect(svg).toMatch(/<text [^>]*><\/text>/)
})

test('guards reach down between the digits, which stand below the others', () => {
  const svg = generate('6901234567892', 'ean13', 520, 180, true)
  expect(svg.match(/v162\.00000/g)).toHaveLength(6)
  expect(svg.match(/v135\.00000/g)).toHaveLength(24)
  expect(svg).toContain('font-size: 36.00000px')
  expect(svg.match(/y="171\.00000"/g)).toHaveLength(13)
})
