import { expect, test } from 'vitest'
import { plainNumber } from './number_text'

test.each([
  ['三千五', '3500'],
  ['三千零五', '3005'],
  ['二〇二六', '2026'],
  ['十二', '12'],
  ['一亿两千万', '120000000'],
  ['１万5', '15000'],
  ['1.07万', '1.07e4'],
  ['壹万贰仟叁佰肆拾伍', '12345'],
  ['负三点一四', '-3.14'],
  ['万三', undefined],
  ['三万万', undefined],
  ['三百千', undefined],
  ['张三', undefined],
])('%s is %s', (text, number) => {
  expect(plainNumber(text)).toBe(number)
})
