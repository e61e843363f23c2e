import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import * as AuthApi from './auth_api'

const reply = vi.fn<(url: URL, init: RequestInit) => Promise<Response>>()

beforeEach(() => {
  vi.stubEnv('VITE_ACCOUNT_ORIGIN', 'https://accounts.test')
  vi.stubGlobal('fetch', reply)
})

afterEach(() => {
  vi.unstubAllEnvs()
  vi.unstubAllGlobals()
  reply.mockReset()
})

const answer = (body: unknown, status = 200) =>
  reply.mockImplementation(async () => new Response(typeof body === 'string' ? body : JSON.stringify(body), { status }))

const base64url = (claims: object) => Buffer.from(JSON.stringify(claims)).toString('base64url')

test.each([
  ['验证码错误，剩余 3 次', '验证码不正确，请重新输入'],
  ['短信发送失败', '获取太频繁了，请等待倒计时结束后再试'],
  ['新密码不能与旧密码相同', '新密码不能与当前密码相同'],
  ['旧密码不正确', '当前密码不正确'],
  ['旧密码错误', '密码不正确'],
  ['用户不存在', '账号不存在，请先注册'],
  ['token无效', '登录已过期，请重新登录'],
  [' 服务正在维护 ', '服务正在维护'],
  [' ', '昵称修改失败，请重试'],
  [undefined, '昵称修改失败，请重试'],
])('the service says %j, the user reads %j', async (message, text) => {
  answer({ code: 7, message })
  await expect(AuthApi.updateNickname('t', '猫')).rejects.toThrow(new AuthApi.AuthApiException(text))
})

test.each([
  ['a page of a proxy', () => answer('<html>', 502), '账号服务响应异常，请稍后重试'],
  ['a list', () => answer([]), '账号服务返回了无法识别的数据'],
  ['no code', () => answer({ data: { access_token: 't' } }), '账号或密码不正确'],
  ['a success without data', () => answer({ code: 0, data: 'x' }), '登录响应缺少 access_token'],
  ['no connection', () => reply.mockRejectedValue(new TypeError()), '网络异常，请检查网络后重试'],
])('%s instead of a reply', async (_, arrange, text) => {
  arrange()
  await expect(AuthApi.loginWithPassword('cat', 'secret')).rejects.toThrow(new AuthApi.AuthApiException(text))
})

test.each([
  [{ user: { uid: 7, name: ' 猫 ' } }, 'x.y', '7', '猫'],
  [{ nickname: '  ' }, `h.${base64url({ sub: 'u1', name: '小猫' })}.s`, 'u1', '小猫'],
  [{}, `h.${base64url({ uid: 'u2', sub: 'u1' })}`, undefined, undefined],
])('finds the user in %j or in the token', async (data, access_token, userId, nickname) => {
  // The code decides, not the HTTP status.
  answer({ code: 0, data: { ...data, access_token } }, 500)
  expect(await AuthApi.loginWithSms('13800138000', '1')).toMatchObject({ accessToken: access_token, userId, nickname })
})

test('a picture goes to the upload address over HTTPS, without the login', async () => {
  const address = 'http://store.test/a?sign=1'
  answer({ code: 0, data: { upload_url: address } })
  await AuthApi.updateAvatar('t', new Uint8Array([1]), '猫.PNG')
  const [, [uploadUrl, upload] = [], [, saving] = []] = reply.mock.calls
  expect(String(uploadUrl)).toBe('https://store.test/a?sign=1')
  expect([...new Headers(upload?.headers)]).toEqual([['content-type', 'image/png']])
  expect(saving?.body).toBe(JSON.stringify({ avatar: address }))
})
