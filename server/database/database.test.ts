import { mkdirSync, mkdtempSync, readdirSync, renameSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { sql } from 'kysely'
import { expect, test, vi } from 'vitest'
import { hashPassword, tokenDigest } from '../secrets'
import { testServer } from '../test_server'
import { connect, transaction } from './database'
import { testContext, testDatabase } from './test_database'

/** A data folder as servers without a database left it. */
async function oldFolder() {
  const dataDir = mkdtempSync(join(tmpdir(), 'tessel-'))
  const login = tokenDigest('login')
  const until = Date.now() + 1e6
  const rated = { tool_id: 'calendar', active: true, rating: 4, at: 2 }
  const documents = {
    accounts: {
      accounts: [
        { id: '1', username: '小明', avatar: '/api/exs.oss/avatars/a.png', password: await hashPassword('secret-1') },
      ],
      logins: { [login]: { userId: '1', usedAt: Date.now() }, gone: { userId: '2', usedAt: 1 } },
    },
    sessions: {
      sessions: { s: { userId: '1', deviceId: 'phone', login }, t: { userId: '2', deviceId: '', login: 'gone' } },
      tokens: { [tokenDigest('session')]: { session: 's', kind: 'access', until } },
      devices: [{ userId: '1', device_id: 'phone', platform: 'web', app_version: '1', last_active_at: '2026-12-01' }],
    },
    cloud: {
      users: {
        1: {
          cursor: 3,
          settings: { values: { defaultTab: 2 }, version: 1, at: 3 },
          favorites: [{ tool_id: 'text-diff', active: true, at: 1 }],
          recent_tools: [],
          ratings: [rated],
          recentToolsClearedAt: 0,
          answered: [{ key: 'one', cursor: 2 }],
        },
      },
    },
    feedback: {
      tickets: [
        {
          id: 'f',
          userId: '1',
          category: '',
          content: '图标',
          contact: '',
          platform: '',
          status: 'pending',
          created_at: '2026-12-01',
          replies: [{ author_type: 'admin', content: '好', created_at: '2026-12-02' }],
        },
      ],
    },
    tool_uses: { opened: { calendar: 7 } },
  }
  for (const [name, document] of Object.entries(documents)) {
    writeFileSync(join(dataDir, `${name}.json`), JSON.stringify(document))
  }
  for (const folder of ['avatars', 'picture_links/1']) mkdirSync(join(dataDir, folder), { recursive: true })
  writeFileSync(join(dataDir, 'avatars', 'a.png'), 'avatar')
  writeFileSync(join(dataDir, 'picture_links/1', `${until}.b.png`), 'shared')
  return dataDir
}

test('what a server kept in files is in its database after the update, once, also when the first start was cut off', async () => {
  const dataDir = await oldFolder()
  const state = async () => {
    const { app, call, list, logIn } = testServer(dataDir)
    const text = async (path: string) => (await app.request(path)).text()
    return [
      (await logIn('小明', 'secret-1')).data.id,
      await call('GET', '/api/v1/sync/bootstrap', { token: 'session' }),
      await call('DELETE', '/api/v1/sync/recent-tools', { token: 'session', key: 'one' }),
      await list('/api/v1/feedback', 'session'),
      (await call('GET', '/api/v1/tools/rankings')).usage[0],
      (await call('GET', '/api/v1/tools/rankings')).ratings,
      await text('/api/exs.oss/avatars/a.png'),
      await text('/pictures/b.png'),
    ]
  }
  const first = await state()
  expect(first).toMatchObject([
    '1',
    { cursor: 3, settings: { values: { defaultTab: 2 } }, ratings: [{ tool_id: 'calendar', rating: 4 }] },
    { cursor: 2 },
    [{ content: '图标', replies: [{ content: '好' }] }],
    { tool_id: 'calendar', count: 7 },
    [{ tool_id: 'calendar', average: 4, count: 1 }],
    'avatar',
    'shared',
  ])
  const aside = readdirSync(dataDir).filter((name) => name.endsWith('.imported'))
  expect(aside).toHaveLength(6)

  for (const name of aside) renameSync(join(dataDir, name), join(dataDir, name.replace('.imported', '')))
  expect(await state()).toEqual(first)
  expect(readdirSync(dataDir).filter((name) => name.endsWith('.json'))).toEqual([])

  // They hold the data of people who may have deleted their account since.
  const left = async (days: number) => {
    vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + days * 24 * 60 * 60_000 })
    await testDatabase(dataDir).prepare(() => {})
    vi.useRealTimers()
    return readdirSync(dataDir).filter((name) => name.endsWith('.imported')).length
  }
  expect([await left(29), await left(31)]).toEqual([6, 0])
})

test('a file that cannot be read is set aside, and what belongs to it waits', async () => {
  const dataDir = await oldFolder()
  writeFileSync(join(dataDir, 'accounts.json'), '{"accounts":[')
  const { logIn, printed } = testServer(dataDir)
  expect((await logIn('小明', 'secret-1')).message).toBe('账号不存在')
  expect(printed.join()).toContain('accounts.json.unreadable')
  expect(readdirSync(dataDir)).toEqual(expect.arrayContaining(['accounts.json.unreadable', 'cloud.json']))
})

test.runIf(process.env.DATABASE)('a server that begins to share a database brings its users along', async () => {
  const dataDir = await oldFolder()
  const own = connect(dataDir, '')
  await own.prepare(() => {})
  await own.database.destroy()
  const { call, connect: open, logIn } = testServer(dataDir)
  expect(await call('GET', '/api/v1/sync/bootstrap', { token: 'session' })).toMatchObject({ cursor: 3 })
  expect((await open((await logIn('小明', 'secret-1')).data.access_token)).status).toBe(200)
  expect(readdirSync(dataDir)).toContain('database.sqlite.imported')
})

test('two servers with one database act as one', async () => {
  const one = testServer()
  const other = testServer(one.dataDir)
  const both = [one, other]

  const names = await Promise.all(
    both.map((server) => server.account('auth/register', { data: { username: 'a', password: 'secret' } })),
  )
  expect(names.map(({ code }) => code).sort()).toEqual([0, 1])

  const { access_token: login } = (await one.logIn('a', 'secret')).data
  const { access_token: token } = await other.connect(login)
  const tools = ['calendar', 'text-diff', 'currency', 'countdown', 'todo-list']
  const writes = tools.flatMap((tool_id) =>
    both.map((server, value) =>
      server.call('PUT', '/api/v1/sync/ratings', {
        token,
        body: { items: [{ tool_id, active: true, value: value + 1 }] },
      }),
    ),
  )
  const cursors = (await Promise.all(writes)).map(({ cursor }) => cursor)
  expect(cursors.sort((a, b) => a - b)).toEqual([1, 2, 3, 4, 5, 6, 7, 8, 9, 10])
  const { ratings } = await one.call('GET', '/api/v1/tools/rankings')
  expect(ratings).toHaveLength(5)

  const tries = Array.from({ length: 12 }, (_, at) => both[at % 2]?.logIn('a', 'guess'))
  const refused = (await Promise.all(tries)).filter((answer) => answer?.message.includes('15 分钟'))
  expect(refused).toHaveLength(4)
})

test.skipIf(process.env.DATABASE)('a query beside its own transaction fails at once, and holds up nobody', async () => {
  const { database, ready } = testContext()
  await ready
  const ask = () => database.selectFrom('accounts').select('id').execute()
  await expect(transaction(database, ask)).rejects.toThrow('trx')
  expect(await ask()).toEqual([])
})

test('a database that a newer version has used is whole, and says so', async () => {
  const { database, prepare } = connect(mkdtempSync(join(tmpdir(), 'tessel-')), '')
  await prepare(() => {})
  await sql`insert into kysely_migration values ('2_of_tomorrow', '2030-01-01T00:00:00.000Z')`.execute(database)
  await expect(prepare(() => {})).rejects.toThrow('内容完好')
  await database.destroy()
})
