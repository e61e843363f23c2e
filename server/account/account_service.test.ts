import { scryptSync } from 'node:crypto'
import { writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { afterEach, expect, test, vi } from 'vitest'
import { testServer } from '../test_server'
import { visitorLimit } from './try_limit'

afterEach(() => vi.useRealTimers())

const minute = 60_000
/** What a user proves with a code: how it is sent, and what it then belongs to. */
const contacts = [
  ['updatePhone', 'sendSmsCode', { phone: '13800138000' }],
  ['updateEmail', 'sendEmailCode', { email: 'anna@home.example' }],
] as const

test('a new name registers, and signs in with its password after a restart', async () => {
  const first = testServer()
  expect(await first.logIn('小明', 'secret-1')).toMatchObject({ code: 1, message: '账号不存在' })
  const { access_token } = await first.register('小明', 'secret-1')
  await first.account('user/updateNickname', { nickname: '明明' }, access_token)
  expect((await first.account('auth/register', { data: { username: '小明', password: 'other-1' } })).message).toBe(
    '账号已存在',
  )

  const second = testServer(first.dataDir)
  const known = { username: '小明', nickname: '明明' }
  expect((await second.call('GET', '/api/user/getUserInfo', { token: access_token })).data).toMatchObject(known)
  expect((await second.logIn('小明', 'secret-1')).data).toMatchObject(known)
  expect((await second.logIn('小明', 'secret-2')).message).toBe('账号或密码不正确')

  const rows = (['accounts', 'logins'] as const).map((table) => first.database.selectFrom(table).selectAll().execute())
  const stored = JSON.stringify(await Promise.all(rows))
  expect(stored).toContain('明明')
  expect(stored).not.toContain('secret-1')
  expect(stored).not.toContain(access_token)
})

test('wrong passwords lock a name for a quarter of an hour, and only that name', async () => {
  vi.useFakeTimers({ toFake: ['Date'] })
  const server = testServer()
  await server.register('a', 'right-password')
  await server.register('b', 'right-password')
  // At once, so that no try slips past while another is checked.
  await Promise.all(Array.from({ length: 8 }, () => server.logIn('a', 'wrong-password')))
  expect((await server.logIn('A', 'right-password')).message).toContain('15 分钟')
  expect((await server.logIn('b', 'right-password')).code).toBe(0)
  vi.setSystemTime(Date.now() + 15 * minute)
  expect((await server.logIn('a', 'right-password')).code).toBe(0)
})

test.each(contacts)(
  '%s: whoever took the number or address as a user name gets no more guesses by signing in as themselves',
  async (change, send, contact) => {
    const server = testServer()
    const [name = ''] = Object.values(contact)
    const { id } = await server.register(name, 'password-of-b')
    const anna = await server.register('anna', 'password-of-a')
    await server.account(`auth/${send}`, contact)
    await server.account(`user/${change}`, { ...contact, code: server.code() }, anna.access_token)
    for (let tries = 0; tries < 8; tries++) expect((await server.logIn(name, 'password-of-b')).data.id).toBe(id)
    expect((await server.logIn(name, 'password-of-a')).message).toContain('15 分钟')
  },
)

test('from where two hundred accounts have come today only their users get in', async () => {
  const server = testServer()
  await server.register('a', 'password')
  const registrations = visitorLimit(server.database, 'registrations', 200, minute)
  for (let others = 1; others < 200; others++) await registrations.take('local')
  const account = { username: 'b', password: 'password' }
  expect((await server.account('auth/register', { data: account })).message).toContain('明天再试')
  expect((await server.logIn('a', 'password')).code).toBe(0)
})

test('sign-ins that wait for their turn take little memory, and none when whoever asked has left', async () => {
  const { app, register } = testServer()
  await register('a', 'right-password')
  const logIn = async (more = '', signal?: AbortSignal) => {
    const body = JSON.stringify({ method: 'username', data: { username: 'a', password: 'right-password' }, more })
    return (await app.request('/api/auth/login', { method: 'POST', body, signal })).status
  }
  expect(await logIn('a'.repeat(16 * 1024))).toBe(413)
  expect([await logIn(), await logIn('', AbortSignal.abort())]).toEqual([200, 500])
})

test('one person’s wrong passwords lock nobody else out', async () => {
  const { dataDir } = testServer()
  // A hash at the lowest cost, which is stored with it: so many tries would take long.
  const hash = scryptSync('right-password', Buffer.alloc(0), 32, { N: 16, r: 1, p: 1 }).toString('base64')
  const names = Array.from({ length: 11 }, (_, index) => `user-${index}`)
  const accounts = names.map((username, id) => ({ id: String(id), username, password: `16:1:1::${hash}` }))
  writeFileSync(join(dataDir, 'accounts.json'), JSON.stringify({ accounts }))
  const server = testServer(dataDir)
  for (const name of names.slice(1)) {
    for (let tries = 0; tries < 9; tries++) await server.logIn(name, 'wrong-password')
  }
  expect((await server.logIn('user-0', 'right-password')).code).toBe(0)
})

test('a code signs a phone in once, within five minutes and five tries', async () => {
  vi.useFakeTimers({ toFake: ['Date'] })
  const server = testServer()
  const phone = '13800138000'
  const logIn = (code: string) => server.account('auth/login', { method: 'phone', data: { phone, code } })
  const newCode = async () => {
    vi.setSystemTime(Date.now() + minute)
    expect(await server.account('auth/sendSmsCode', { phone })).toMatchObject({ code: 0 })
    return server.code()
  }
  const wrong = (code: string) => (code === '000000' ? '000001' : '000000')

  const used = await newCode()
  expect((await server.account('auth/sendSmsCode', { phone })).message).toContain('频繁')
  expect((await logIn(wrong(used))).message).toBe('验证码错误')
  const { data } = await logIn(used)
  expect(data).toMatchObject({ phone })
  expect((await logIn(used)).message).toBe('验证码已过期')

  const late = await newCode()
  vi.setSystemTime(Date.now() + 5 * minute + 1)
  expect((await logIn(late)).message).toBe('验证码已过期')

  const guessed = await newCode()
  for (let tries = 0; tries < 5; tries++) await logIn(wrong(guessed))
  expect((await logIn(guessed)).message).toBe('验证码已过期')

  expect((await logIn(await newCode())).data.id).toBe(data.id)
})

test.each(contacts)(
  '%s binds nothing without the code that was sent, and then nobody else can be called so',
  async (change, send, contact) => {
    const server = testServer()
    const { access_token } = await server.register('a')
    await server.account(`auth/${send}`, contact)
    const bind = (code: string) => server.account(`user/${change}`, { ...contact, code }, access_token)
    const profile = async () => (await server.call('GET', '/api/user/getUserInfo', { token: access_token })).data
    expect((await bind('guess')).message).toBe('验证码错误')
    expect(await profile()).not.toMatchObject(contact)
    expect((await bind(server.code())).code).toBe(0)
    expect(await profile()).toMatchObject(contact)

    const [username] = Object.values(contact)
    const registered = await server.account('auth/register', { data: { username, password: 'password' } })
    expect(registered.message).toBe('账号已存在')
    const other = await server.register('b')
    const renamed = await server.account('user/updateUserName', { username }, other.access_token)
    expect(renamed.message).toBe('这个用户名已有人使用，请换一个')
  },
)

test('nobody commands the terminal that shows the codes', async () => {
  const server = testServer()
  expect((await server.account('auth/sendEmailCode', { email: 'a@b.\u001b[2Jc' })).code).toBe(0)
  expect(server.printed.at(-1)).toContain('a***@b.[2jc')
})

test('who proves a phone number takes over the account that was registered under it', async () => {
  const server = testServer()
  const phone = '13900139000'
  const { id, access_token } = await server.register(phone, 'guess-me')
  await server.account('auth/sendSmsCode', { phone })
  const { data } = await server.account('auth/login', { method: 'phone', data: { phone, code: server.code() } })
  expect(data.id).toBe(id)
  expect((await server.call('GET', '/api/user/getUserInfo', { token: access_token })).message).toBe('登录已过期')
  expect((await server.logIn(phone, 'guess-me')).message).toContain('没有设置密码')
})

test('a new password ends the other logins, their cloud sessions too', async () => {
  const server = testServer()
  const { access_token: here } = await server.register('a', 'old-password')
  const { access_token: there } = (await server.logIn('a', 'old-password')).data
  const session = await server.connect(there)
  const change = (old_password: string) =>
    server.account(
      'user/updatePassword',
      { old_password, new_password: 'new-password', confirm_password: 'new-password' },
      here,
    )
  expect((await change('guess')).message).toBe('旧密码不正确')
  expect((await change('old-password')).code).toBe(0)
  expect((await server.call('GET', '/api/user/getUserInfo', { token: here })).code).toBe(0)
  expect((await server.call('GET', '/api/user/getUserInfo', { token: there })).message).toBe('登录已过期')
  expect((await server.call('GET', '/api/v1/sync/bootstrap', { token: session.access_token })).status).toBe(401)
})

test('only a real picture becomes an avatar, and it goes with the account', async () => {
  const server = testServer()
  const { access_token: token } = await server.register('a', 'password')
  const { upload_url } = (
    await server.account('exs.oss/create_upload_url', { name: 'a.png', type: 'image/png' }, token)
  ).data
  const put = (bytes: Uint8Array<ArrayBuffer>) => server.app.request(upload_url, { method: 'PUT', body: bytes })
  expect((await put(new TextEncoder().encode('<svg onload="alert(1)"/>'))).status).toBe(415)
  expect((await put(new Uint8Array(1024 * 1024 + 1))).status).toBe(413)
  const picture = new Uint8Array([0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a, 1, 2, 3])
  expect((await put(picture)).status).toBe(204)

  const { avatar } = (await server.account('user/updateAvatar', { avatar: upload_url }, token)).data
  const shown = await server.app.request(avatar)
  expect(shown.headers.get('Content-Type')).toBe('image/png')
  expect(new Uint8Array(await shown.arrayBuffer())).toEqual(picture)

  expect((await server.account('user/destory', { password: 'guess-it' }, token)).message).toBe('密码错误')
  expect((await server.account('user/destory', { password: 'password' }, token)).code).toBe(0)
  expect(await server.database.selectFrom('avatars').select('name').execute()).toEqual([])
  expect((await server.logIn('a', 'password')).message).toBe('账号不存在')
})
