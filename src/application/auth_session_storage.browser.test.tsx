import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { ProtectedStorage } from '@/platform/storage/protected_storage'
import { AuthSessionController } from './auth_session_controller'

const cloud = vi.hoisted(() => ({ connect: vi.fn(), disconnect: vi.fn() }))
vi.mock('./cloud_sync_controller', () => ({ CloudSyncController: cloud }))

const recordKey = 'auth_session_v1'
const accountReply = vi.fn<() => unknown>()

beforeEach(() => {
  accountReply.mockReturnValue({ code: 0, data: { access_token: 'token-1', id: 'u1', username: 'cat' } })
  vi.stubGlobal('fetch', async () => Response.json(accountReply()))
})

afterEach(async () => {
  await AuthSessionController.signOut()
  vi.unstubAllGlobals()
  vi.restoreAllMocks()
  vi.clearAllMocks()
})

/** A module once more, as the page has it after a reload or as another tab has it. */
async function again<T>(file: string): Promise<T> {
  return import(/* @vite-ignore */ new URL(`${file}?${crypto.randomUUID()}`, import.meta.url).href)
}

const reload = async () =>
  (await again<typeof import('./auth_session_controller')>('./auth_session_controller.ts')).AuthSessionController
const otherTab = async () =>
  (await again<typeof import('@/platform/storage/protected_storage')>('../platform/storage/protected_storage.ts'))
    .ProtectedStorage

test('a reload finds the user again, with the profile as it is now', async () => {
  await AuthSessionController.loginWithPassword('cat', 'secret')
  accountReply.mockReturnValue({ code: 0, data: { id: 'u1', username: 'cat', nickname: '小猫' } })

  const session = await reload()
  expect(session.restored).toBe(false)
  const loading = session.load()
  await session.load()
  await loading
  expect(session).toMatchObject({ restored: true, loggedIn: true, accessToken: 'token-1', username: 'cat' })
  expect(cloud.connect).toHaveBeenLastCalledWith('token-1', 'u1')
  await expect.poll(() => session.displayName).toBe('小猫')
})

test('a session that the device gives late still signs in, unless the user has done so', async () => {
  await ProtectedStorage.write(recordKey, '{"accessToken":"stored","userId":"u0"}')
  const read = vi.spyOn(ProtectedStorage, 'read')
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  for (const signedIn of [false, true]) {
    let answer = (_text: string) => {}
    read.mockReturnValueOnce(
      new Promise((resolve) => {
        answer = resolve
      }),
    )
    const session = await reload()
    const loading = session.load()
    vi.advanceTimersByTime(3000)
    await loading
    expect(session).toMatchObject({ restored: true, loggedIn: false })
    if (signedIn) await session.loginWithPassword('cat', 'secret')
    answer('{"accessToken":"stored","userId":"u0"}')
    await expect.poll(() => session.accessToken).toBe(signedIn ? 'token-1' : 'stored')
  }
  vi.useRealTimers()
})

test('a device that refuses to store anything lets the user in and out', async () => {
  vi.spyOn(ProtectedStorage, 'update').mockRejectedValue(new Error('denied'))
  await AuthSessionController.loginWithPassword('cat', 'secret')
  expect(AuthSessionController.loggedIn).toBe(true)
  await AuthSessionController.signOut()
  expect(AuthSessionController.loggedIn).toBe(false)
})

test('a device that never answers lets a new user in', async () => {
  const read = vi.spyOn(ProtectedStorage, 'read').mockReturnValue(new Promise(() => {}))
  const unknown = { code: 1, message: '账号不存在' }
  vi.stubGlobal('fetch', async ({ pathname }: URL) =>
    Response.json(pathname === '/api/auth/login' ? unknown : accountReply()),
  )
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  const signingIn = AuthSessionController.loginWithPassword('cat', 'secret')
  await expect.poll(() => read.mock.calls.length).toBe(1)
  vi.advanceTimersByTime(3000)
  vi.useRealTimers()
  await signingIn
  expect(AuthSessionController.loggedIn).toBe(true)
})

test.each([
  ['{"half', undefined],
  ['[]', undefined],
  ['{"accessToken":""}', '{"accessToken":""}'],
])('the record %s signs nobody in', async (record, kept) => {
  await ProtectedStorage.write(recordKey, record)
  const session = await reload()
  await session.load()
  expect(session).toMatchObject({ restored: true, loggedIn: false })
  expect(await ProtectedStorage.read(recordKey)).toBe(kept)
})

test.each([
  ['u1', 1],
  ['u2', undefined],
])('the picture that %s uploaded is shown to nobody else', async (owner, length) => {
  const record = { accessToken: 't', userId: 'u1', avatarPreviewUserId: owner, avatarPreview: 'AA==' }
  await ProtectedStorage.write(recordKey, JSON.stringify(record))
  const session = await reload()
  await session.load()
  expect(session.avatarPreview?.length).toBe(length)
})

test('all tabs sign in and out together, and a late answer brings nobody back', async () => {
  await AuthSessionController.loginWithPassword('cat', 'secret')
  const other = await otherTab()
  await other.write(recordKey, JSON.stringify({ accessToken: 'token-2', userId: 'u2', username: 'dog' }))
  await expect.poll(() => AuthSessionController.username).toBe('dog')
  expect(cloud.connect).toHaveBeenLastCalledWith('token-2', 'u2')

  const renaming = AuthSessionController.updateNickname('小狗')
  await other.write(recordKey, '')
  await renaming
  await expect.poll(() => AuthSessionController.loggedIn).toBe(false)
  expect(cloud.disconnect).toHaveBeenCalled()
  expect(await other.read(recordKey)).toBeUndefined()
})
