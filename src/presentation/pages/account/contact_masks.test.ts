/*
 * Checks both masks where they change: nothing given, too short to mask, and long enough.
 */
import { expect, test } from 'vitest'
import { maskEmail, maskPhone } from './contact_masks'

test.each([
  [undefined, '未绑定'],
  ['123456', '123456'],
  ['13800138000', '138****8000'],
])('phone %s reads %s', (phone, shown) => expect(maskPhone(phone)).toBe(shown))

test.each([
  ['', '未绑定'],
  ['a@b.cn', 'a@b.cn'],
  ['nobody', 'nobody'],
  ['hello@b.cn', 'h***@b.cn'],
])('e-mail %s reads %s', (email, shown) => expect(maskEmail(email)).toBe(shown))
