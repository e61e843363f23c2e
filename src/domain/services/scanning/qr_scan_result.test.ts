import { expect, test } from 'vitest'
import { markCentres } from './qr_points'
import { agoText, textOf, toJson, typeOf } from './qr_scan_result'

test.each([
  ['HTTPS://example.com', '网址'],
  [' http://example.com', '文本'],
  ['WIFI:T:WPA;S:a;;', 'Wi-Fi 配置'],
  ['MailTo:a@example.com', '电子邮件'],
  ['BEGIN:VCARD', '联系人'],
])('%s is %s', (text, type) => {
  expect(typeOf(text)).toBe(type)
})

test.each([
  ['c4e3bac3', 'ÄãºÃ', '你好'],
  ['cea2d0c5d6a7b8b6', 'ﾎ｢ﾐﾅﾖｧｸｶ', '微信支付'],
  ['4772fcdf65', 'Grüße', 'Grüße'],
  ['4772c3bcc39f65', 'Grüße', 'Grüße'],
])('%s, read as %s, is %s', (hex, text, expected) => {
  expect(textOf({ text, bytes: Uint8Array.from(Buffer.from(hex, 'hex')), hasECI: false })).toBe(expected)
})

test('the export has points of two decimals', () => {
  const result = { text: 'a', type: typeOf('a'), imageWidth: 5, imageHeight: 4, qrVersion: 1 }
  const exported = JSON.parse(toJson({ ...result, points: [{ x: 103.456, y: 87 }] }))
  expect(Object.entries(exported)).toEqual([...Object.entries(result), ['points', [{ x: 103.46, y: 87 }]]])
})

test.each([
  [59, '刚刚'],
  [60, '1 分钟前'],
  [3599, '59 分钟前'],
  [3600, '3/7 09:05'],
])('%i seconds ago is %s', (seconds, text) => {
  const time = new Date(2026, 2, 7, 9, 5)
  expect(agoText(time, new Date(time.getTime() + 1000 * seconds))).toBe(text)
})

test('marks are found on a code seen at a slant', () => {
  // A square of 25 modules whose lower edge is twice as near as the upper one.
  const at = (x: number, y: number) => ({ x: (100 * (x - 12.5)) / (50 - y), y: (100 * y) / (50 - y) })
  const centres = markCentres([at(0, 0), at(25, 0), at(25, 25), at(0, 25)], 2)
  for (const [place, [x, y]] of [
    [3.5, 21.5],
    [3.5, 3.5],
    [21.5, 3.5],
    [18.5, 18.5],
  ].entries()) {
    const expected = at(x ?? 0, y ?? 0)
    expect(centres[place]?.x).toBeCloseTo(expected.x)
    expect(centres[place]?.y).toBeCloseTo(expected.y)
  }
})
