import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { fillPorts } from '@/core/ports'
import { testServer } from '../../server/test_server'
import { AuthSessionController } from './auth_session_controller'
import { endLeftLogins } from './sign_in/left_logins'
import { readRememberedLogin, rememberLogin } from './sign_in/remembered_login'

const cloud = vi.hoisted(() => ({
  connect: vi.fn(),
  disconnect: vi.fn(),
  forgetAccount: vi.fn(),
  inherit: vi.fn(),
  ownName: vi.fn(),
  privateName: vi.fn(),
}))
vi.mock('./cloud_sync_controller', () => ({ CloudSyncController: cloud }))

const server = testServer()
let names = 0

beforeEach(() => {
  vi.stubEnv('VITE_ACCOUNT_ORIGIN', 'http://localhost')
  vi.stubGlobal('fetch', (url: URL, init: RequestInit) => server.app.request(url, init))
})

afterEach(async () => {
  await AuthSessionController.signOut()
  await server.call('DELETE', '/test/switches')
  vi.clearAllMocks()
})

const signIn = () => AuthSessionController.loginWithPassword(`cat${++names}`, 'secret')

test('a new name is registered, a known one needs its password', async () => {
  await signIn()
  const { accessToken, userId } = AuthSessionController
  expect(cloud.connect).toHaveBeenCalledExactlyOnceWith(accessToken, userId)
  await AuthSessionController.signOut()
  expect(cloud.disconnect).toHaveBeenCalled()
  expect([AuthSessionController.loggedIn, AuthSessionController.username]).toEqual([false, undefined])

  await expect(AuthSessionController.loginWithPassword(`cat${names}`, 'other')).rejects.toThrow('账号或密码不正确')
  expect(AuthSessionController.loggedIn).toBe(false)
  await AuthSessionController.loginWithPassword(`cat${names}`, 'secret')
  expect(AuthSessionController.userId).toBe(userId)
})

test('after the server has lost an account, whoever has its name and password goes on with what lies here', async () => {
  await rememberLogin({ username: 'sara', password: 'secret', userId: 'lost' })
  await AuthSessionController.loginWithPassword('sara', 'stranger')
  expect(cloud.inherit).not.toHaveBeenCalled()
  const another = testServer()
  vi.stubGlobal('fetch', (url: URL, init: RequestInit) => another.app.request(url, init))
  await AuthSessionController.loginWithPassword('sara', 'secret')
  expect(cloud.inherit).toHaveBeenCalledExactlyOnceWith(AuthSessionController.userId, 'lost')
})

test('signing out ends the login on the server too, without a network as soon as there is one', async () => {
  const isGood = async (token = '') => (await server.call('GET', '/api/user/getUserInfo', { token })).code === 0
  await signIn()
  const { accessToken: first } = AuthSessionController
  expect(await isGood(first)).toBe(true)
  await AuthSessionController.signOut()
  await expect.poll(() => isGood(first)).toBe(false)

  await signIn()
  const { accessToken: second } = AuthSessionController
  const online = globalThis.fetch
  vi.stubGlobal('fetch', () => Promise.reject(new TypeError('offline')))
  await AuthSessionController.signOut()
  expect(AuthSessionController.loggedIn).toBe(false)
  expect(await isGood(second)).toBe(true)
  vi.stubGlobal('fetch', online)
  await endLeftLogins()
  expect(await isGood(second)).toBe(false)
})

test('signing in on the page that an action opens lets the action go on', async () => {
  const openRoute = vi.fn()
  const showNotice = vi.fn()
  fillPorts({ openRoute, showNotice, askForTap: async () => true })

  expect(await AuthSessionController.ensureLoginForAction('登录后才能收藏')).toBe(false)
  openRoute.mockImplementation(signIn)
  expect(await AuthSessionController.ensureLoginForAction()).toBe(true)
  expect(await AuthSessionController.ensureLoginForAction('登录后才能评分')).toBe(true)
  expect(openRoute.mock.calls).toEqual([['/auth/login'], ['/auth/login']])
  expect(showNotice.mock.calls.map(([text]) => text)).toEqual(['登录后才能收藏'])
})

test('a profile is edited with the codes that the service sends', async () => {
  await AuthSessionController.registerWithPassword('profile', 'secret', ' 小猫 ')
  expect(AuthSessionController.displayName).toBe('小猫')
  await AuthSessionController.updateUsername(' tom ')
  await AuthSessionController.sendSmsCode('13800138000')
  await AuthSessionController.updatePhone('13800138000', server.code())
  await AuthSessionController.sendEmailCode('cat@example.com')
  await expect(AuthSessionController.updateEmail('cat@example.com', 'x')).rejects.toThrow('验证码不正确')
  expect(AuthSessionController.email).toBeUndefined()
  await AuthSessionController.updateEmail('cat@example.com', server.code())
  await AuthSessionController.updatePassword('secret', 'secret2', 'secret2')

  await AuthSessionController.signOut()
  await expect(AuthSessionController.updateNickname('x')).rejects.toThrow('请先登录')
  await AuthSessionController.loginWithPassword('cat@example.com', 'secret2')
  expect(AuthSessionController).toMatchObject({ displayName: '小猫', username: 'tom', phone: '13800138000' })
  await rememberLogin({ username: 'tom', password: 'secret2' })
  await AuthSessionController.destroyAccount('secret2')
  expect(AuthSessionController.loggedIn).toBe(false)
  expect(await readRememberedLogin()).toBeUndefined()
})

test('a new avatar shows at once and under an address that loads', async () => {
  await signIn()
  const picture = new Uint8Array([0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a])
  await AuthSessionController.updateAvatar(picture, 'cat.png')
  expect(AuthSessionController.avatarPreview).toEqual(picture)
  const shown = await fetch(AuthSessionController.avatarUrl ?? '')
  expect(new Uint8Array(await shown.arrayBuffer())).toEqual(picture)
})

test('a login from elsewhere learns who the user is, and an ended one signs out', async () => {
  const { access_token, id } = await server.register('elsewhere')
  await signIn()
  await server.call('PUT', '/test/switches', { body: { path: '/api/user/getUserInfo', status: 503 } })
  await AuthSessionController.loginWithUnifiedToken(access_token)
  expect(AuthSessionController).toMatchObject({ loggedIn: true, username: undefined })
  await server.call('DELETE', '/test/switches')
  await AuthSessionController.loginWithUnifiedToken(access_token)
  expect(AuthSessionController.username).toBe('elsewhere')
  expect(cloud.connect).toHaveBeenLastCalledWith(access_token, id)

  await server.account('user/destory', { password: '一二三四五六' }, access_token)
  await AuthSessionController.refreshProfile({ silent: true })
  expect(AuthSessionController.loggedIn).toBe(false)
})

test('an answer to an earlier login changes nothing', async () => {
  await signIn()
  await server.call('PUT', '/test/switches', { body: { path: '/api/user/getUserInfo', delay: 100 } })
  const refreshing = AuthSessionController.refreshProfile()
  await signIn()
  await refreshing
  expect(AuthSessionController.username).toBe(`cat${names}`)
})
