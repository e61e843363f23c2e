import { expect, test, vi } from 'vitest'
import { authMethods, noInputs } from './auth_methods'

vi.mock('@/application/auth_session_controller', () => ({ AuthSessionController: {} }))

test.each([
  ['sms', { phone: ' 13800138000 ', code: '123456' }, undefined],
  ['sms', { phone: '\u202a+86 138-0013-8000\u202c', code: '123456' }, undefined],
  ['sms', { phone: '13800138000', code: ' ' }, '请输入验证码'],
  ['sms', { phone: '23800138000', code: '123456' }, '请输入正确的 11 位手机号'],
  ['sms', { phone: '1380013800', code: '123456' }, '请输入正确的 11 位手机号'],
  ['sms', { phone: '1380013800a', code: '123456' }, '请输入正确的 11 位手机号'],
  ['password', { account: 'cat', password: '  ' }, undefined],
  ['password', { account: ' ', password: 'secret' }, '请输入账号和密码'],
  ['register', { account: 'cat', password: '' }, '请输入账号和密码'],
] as const)('%s with %o: %s', (method, inputs, text) => {
  expect(authMethods[method].problem({ ...noInputs, ...inputs })?.text).toBe(text)
})
