import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { ProtectedStorage } from '@/platform/storage/protected_storage'
import { QqLoginController } from './qq_login'
import { WechatAppLoginController, WechatOpenSdkLauncher } from './wechat_login'

const pendingKey = 'wechat_app_login_pending_v1'
const gateway = vi.fn<() => Response | Promise<Response>>()
const confirmed = vi.fn()
const failed = vi.fn()

beforeEach(() => vi.stubGlobal('fetch', async () => gateway()))
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
  vi.resetAllMocks()
})

const reply = (body: unknown, status = 200) => gateway.mockImplementation(() => Response.json(body, { status }))
const pending = (age: number, id = 'session-of-wechat') =>
  ProtectedStorage.write(pendingKey, `${id}|${Date.now() - age}`)

test.each([
  ['a token', 'code', { unified_access_token: 't' }, 200, undefined],
  ['no token', 'code', {}, 200, '登录凭证异常，请重新发起'],
  ['a refusal', 'code', { detail: '没有开通' }, 501, '没有开通'],
  ['no code', '', {}, 200, '微信授权未返回凭证，请重试'],
  ['no consent', new Error(), {}, 200, '微信授权未完成，请重试'],
  ['no answer', new DOMException('', 'TimeoutError'), {}, 200, '微信授权超时，请重试'],
])('WeChat consent with %s', async (_, code, body, status, message) => {
  reply(body, status)
  const launcher = new WechatOpenSdkLauncher()
  vi.spyOn(launcher, 'ensureRegistered').mockResolvedValue(true)
  vi.spyOn(launcher, 'requestAuthCode').mockImplementation(async () => {
    if (typeof code !== 'string') throw code
    return code
  })
  expect(await new WechatAppLoginController(launcher).startAppAuth(confirmed, failed)).toBe(message === undefined)
  expect([confirmed.mock.calls, failed.mock.calls]).toEqual(message ? [[], [[message]]] : [[['t']], []])
})

test('a browser has no WeChat app and says so', async () => {
  await new WechatAppLoginController(new WechatOpenSdkLauncher()).startAppAuth(confirmed, failed)
  expect(failed).toHaveBeenCalledExactlyOnceWith('微信登录初始化失败，请重试或使用手机号登录')
})

test.each([
  [0, 'sixteen-letters-', true],
  [0, 'fifteen-letters', false],
  [601_000, 'sixteen-letters-', false],
  [-5000, 'sixteen-letters-', false],
])('a sign-in begun %i ms ago by %s is followed: %s', async (age, id, followed) => {
  await pending(age, id)
  const login = new WechatAppLoginController(new WechatOpenSdkLauncher())
  expect(await login.resumePendingLogin(confirmed, failed)).toBe(followed)
  expect((await ProtectedStorage.read(pendingKey)) !== undefined).toBe(followed)
  login.dispose()
})

test('a followed sign-in is confirmed once, and never after the page has closed', async () => {
  await pending(0)
  const login = new WechatAppLoginController(new WechatOpenSdkLauncher())
  await login.resumePendingLogin(confirmed, failed)
  reply({ status: 'waiting' })
  await login.pollNow()
  reply({ status: 'confirmed', unified_access_token: 't' })
  await Promise.all([login.pollNow(), login.pollNow()])
  expect(confirmed).toHaveBeenCalledExactlyOnceWith('t')
  await expect.poll(() => ProtectedStorage.read(pendingKey)).toBeUndefined()

  await pending(0)
  await login.resumePendingLogin(confirmed, failed)
  const polling = login.pollNow()
  login.dispose()
  await polling
  expect(confirmed).toHaveBeenCalledOnce()
})

test('a sign-in that nobody confirms ends after five minutes', async () => {
  await pending(0)
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] })
  reply({ status: 'waiting' })
  const login = new WechatAppLoginController(new WechatOpenSdkLauncher())
  await login.resumePendingLogin(confirmed, failed)
  vi.advanceTimersByTime(150 * 2000)
  expect(failed).not.toHaveBeenCalled()
  vi.advanceTimersByTime(10_000)
  expect(failed).toHaveBeenCalledExactlyOnceWith('登录确认超时，请重新发起')
  login.dispose()
})

test.each([
  [{ status: '1', unified_access_token: 't' }, 200, 't', undefined],
  [{ status: 1.0 }, 200, undefined, 'QQ 登录凭证已失效，请重新发起'],
  [{ status: 2 }, 200, undefined, 'QQ 登录失败，请重新授权'],
  [{ status: 2, message: '已取消' }, 200, undefined, '已取消'],
  [{}, 200, undefined, undefined],
  [{ detail: 'x' }, 404, undefined, 'QQ 登录会话已过期，请重新发起'],
  [{ detail: '稍后再试' }, 503, undefined, '稍后再试'],
])('a QQ sign-in with the status %j', async (body, status, token, message) => {
  reply(body, status)
  const login = new QqLoginController({ sessionId: 'a/b', confirmed, failed })
  await login.pollNow()
  await login.pollNow()
  expect(confirmed.mock.calls).toEqual(token ? [[token]] : [])
  expect(failed.mock.calls).toEqual(message ? [[message]] : [])
})
