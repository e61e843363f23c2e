import { afterEach, expect, test, vi } from 'vitest'
import * as ToolRegistry from '@/data/catalog/tool_registry'
import { testServer } from '../test_server'
import { everydayTools } from './rankings'
import { answerTicket, openTickets } from './ticket_desk'

afterEach(() => vi.useRealTimers())

async function twoDevices() {
  const server = testServer()
  const { access_token } = await server.register('a')
  const device = async (name: string) => {
    const { access_token: token } = await server.connect(access_token, name)
    const get = (path: string) => server.call('GET', `/api/v1/sync/${path}`, { token })
    return {
      token,
      bootstrap: () => get('bootstrap'),
      changes: (cursor: number) => get(`changes?cursor=${cursor}`),
      write: (domain: string, items: object[], key: string = crypto.randomUUID()) =>
        server.call('PUT', `/api/v1/sync/${domain}`, { token, key, body: { items } }),
    }
  }
  return { server, phone: await device('phone'), tablet: await device('tablet') }
}

test('what one device changes reaches the other, and the latest value wins', async () => {
  const { server, phone, tablet } = await twoDevices()
  const { cursor } = await tablet.bootstrap()
  await phone.write('ratings', [{ tool_id: 'qr-generator-center', active: true, value: 3 }])
  await tablet.write('ratings', [{ tool_id: 'qr-generator-center', active: true, value: 5 }])
  await phone.write('recent-tools', [{ tool_id: 'calendar', active: true, value: 1 }])
  await server.call('DELETE', '/api/v1/sync/recent-tools', { token: phone.token, key: 'clear' })
  await phone.write('recent-tools', [{ tool_id: 'text-diff', active: true, value: 1 }])
  await server.call('PATCH', '/api/v1/me/preferences', {
    token: phone.token,
    body: { defaultTab: 2, syncSettings: true },
  })
  await server.call('PATCH', '/api/v1/me/preferences', { token: phone.token, body: { defaultTab: 1 } })

  const settings = { values: { defaultTab: 1, syncSettings: true }, version: 2 }
  const pulled = await tablet.changes(cursor)
  expect(pulled).toMatchObject({
    has_more: false,
    changes: [
      { domain: 'ratings', tool_id: 'qr-generator-center', payload: { active: true, rating: 5 } },
      { domain: 'recent_tools', payload: { cleared: true } },
      { domain: 'recent_tools', tool_id: 'text-diff', payload: { active: true } },
      { domain: 'settings', payload: settings },
    ],
  })
  expect((await tablet.changes(pulled.next_cursor)).changes).toEqual([])

  // A restarted server knows it all, and the page's session goes on.
  const { status: _, ...state } = await testServer(server.dataDir).call('GET', '/api/v1/sync/bootstrap', {
    token: phone.token,
  })
  expect(state).toEqual({
    cursor: pulled.next_cursor,
    settings,
    favorites: [],
    recent_tools: [{ tool_id: 'text-diff', active: true }],
    ratings: [{ tool_id: 'qr-generator-center', active: true, rating: 5 }],
  })
})

test('a whole set of favourites undoes only what its page knew of', async () => {
  const { phone, tablet } = await twoDevices()
  const set = (...active: string[]) =>
    ['calendar', 'text-diff', 'currency'].map((tool_id) => ({ tool_id, active: active.includes(tool_id) }))
  const ids = async () => (await phone.bootstrap()).favorites.map(({ tool_id }: { tool_id: string }) => tool_id).sort()
  await phone.bootstrap()
  const { cursor } = await tablet.bootstrap()
  await phone.write('favorites', set('calendar'))
  await tablet.write('favorites', set('text-diff'))
  expect(await ids()).toEqual(['calendar', 'text-diff'])

  await tablet.changes(cursor)
  await tablet.write('favorites', set('text-diff', 'currency'))
  expect(await ids()).toEqual(['currency', 'text-diff'])
})

test('a repeated write changes nothing and is answered the same', async () => {
  const { phone, tablet } = await twoDevices()
  const rate = (value: number, key: string) =>
    phone.write('ratings', [{ tool_id: 'calendar', active: true, value }], key)
  const first = await rate(2, 'one')
  await tablet.write('ratings', [{ tool_id: 'calendar', active: true, value: 4 }])
  expect(await rate(2, 'one')).toEqual(first)
  expect((await rate(1, 'k'.repeat(201))).status).toBe(400)
  expect((await phone.bootstrap()).ratings).toEqual([{ tool_id: 'calendar', active: true, rating: 4 }])
})

test('a session is renewed for an hour each time, by two requests at once too', async () => {
  vi.useFakeTimers({ toFake: ['Date'] })
  const server = testServer()
  const { refresh_token, access_token } = await server.connect((await server.register('a')).access_token)
  const use = async (token: string) => (await server.call('GET', '/api/v1/sync/bootstrap', { token })).status
  const refresh = () => server.call('POST', '/api/v1/session/refresh', { body: { refresh_token } })
  vi.setSystemTime(Date.now() + 61 * 60_000)
  expect(await use(access_token)).toBe(401)
  const [one, other] = await Promise.all([refresh(), refresh()])
  expect([await use(one.access_token), await use(other.access_token), await use(refresh_token)]).toEqual([
    200, 200, 401,
  ])
  vi.setSystemTime(Date.now() + 61_000)
  expect(await refresh()).toEqual({ status: 401, detail: '登录状态已过期，请重新登录' })
  await server.call('POST', '/api/v1/session/logout', { token: one.access_token })
  expect(await use(other.access_token)).toBe(401)
})

test('a refresh token that is used over and over leaves only the newest tokens', async () => {
  const server = testServer()
  const { refresh_token } = await server.connect((await server.register('a')).access_token)
  for (let use = 0; use < 50; use++) await server.call('POST', '/api/v1/session/refresh', { body: { refresh_token } })
  const tokens = await server.database.selectFrom('session_tokens').select('digest').execute()
  expect(tokens.length).toBeLessThanOrEqual(40)
})

test('of the pages that a device has opened only the newest stay signed in', async () => {
  const server = testServer()
  const { access_token } = await server.register('a')
  const open = async (device: string) => (await server.connect(access_token, device)).access_token as string
  const pages = [await open('tablet')]
  for (let page = 0; page < 21; page++) pages.push(await open('phone'))
  const answers = pages.map((token) => server.call('GET', '/api/v1/sync/bootstrap', { token }))
  const refused = (await Promise.all(answers)).flatMap(({ status }, page) => (status === 401 ? [page] : []))
  expect(refused).toEqual([1])
})

test('of the devices of a user only the newest fifty are known and stay signed in', async () => {
  vi.useFakeTimers({ toFake: ['Date'] })
  const server = testServer()
  const { access_token } = await server.register('a')
  const tokens: string[] = []
  for (let device = 0; device < 52; device++) {
    vi.setSystemTime(Date.now() + 1)
    tokens.push((await server.connect(access_token, `${device}`)).access_token)
  }
  const devices = await server.list('/api/v1/me/devices', tokens.at(-1))
  const names = devices.map(({ device_id }: { device_id: string }) => Number(device_id))
  expect(names).toEqual(Array.from({ length: 50 }, (_, at) => 51 - at))
  expect(await server.database.selectFrom('sessions').select('id').execute()).toHaveLength(50)
})

test('feedback becomes a ticket that its user alone can read and add to', async () => {
  const { server, phone } = await twoDevices()
  const stranger = await server.connect((await server.register('b')).access_token)
  const ticket = await server.call('POST', '/api/v1/feedback', {
    token: phone.token,
    body: { category: '产品建议', content: '希望增加深色图标', contact: '', platform: 'android' },
  })
  const path = `/api/v1/feedback/${ticket.id}`
  await server.call('POST', `${path}/replies`, { token: phone.token, body: { content: '补充一张草图' } })
  expect(await server.call('GET', path, { token: phone.token })).toMatchObject({
    category: '产品建议',
    status: 'pending',
    replies: [{ author_type: 'user', content: '补充一张草图' }],
  })
  expect(await server.call('GET', path, { token: stranger.access_token })).toEqual({
    status: 404,
    detail: '没有找到这张工单',
  })
  expect(await server.list('/api/v1/feedback', stranger.access_token)).toEqual([])

  const waiting = async () => (await openTickets(server.database)).map(({ id, replies }) => [id, replies.length])
  expect(await waiting()).toEqual([[ticket.id, 1]])
  expect(await answerTicket(server.database, 'not-there', '你好')).toBe(false)
  expect(await answerTicket(server.database, ticket.id.slice(0, 8), '下一版就有')).toBe(true)
  expect(await waiting()).toEqual([])
  const answered = { status: 'resolved', replies: [{}, { author_type: 'admin', content: '下一版就有' }] }
  expect(await server.call('GET', path, { token: phone.token })).toMatchObject(answered)
  await server.call('POST', `${path}/replies`, { token: phone.token, body: { content: '还是没有' } })
  expect(await waiting()).toEqual([[ticket.id, 3]])
})

test('rankings begin with what people really use and go on with everyday tools', async () => {
  const { server, phone } = await twoDevices()
  const opened = (tool_id: string) => ({ event_name: 'tool_opened', properties: { tool_id } })
  const events = [opened('text-diff'), opened('no-such-tool'), opened('text-diff'), opened('calendar')]
  await server.call('POST', '/api/v1/events/batch', { body: { events } })
  await phone.write('ratings', [{ tool_id: 'calendar', active: true, value: 4 }])
  // Two members of a merged centre.
  await phone.write('ratings', [{ tool_id: 'text-sorter', active: true, value: 5 }])
  await phone.write('ratings', [{ tool_id: 'text-deduplicate', active: true, value: 2 }])
  const { usage, favorites, ratings } = await server.call('GET', '/api/v1/tools/rankings')
  expect(usage.slice(0, 3)).toEqual([
    { tool_id: 'text-diff', count: 2 },
    { tool_id: 'calendar', count: 1 },
    { tool_id: everydayTools[0], count: 0 },
  ])
  expect(favorites.map(({ tool_id }: { tool_id: string }) => tool_id)).toEqual(everydayTools)
  expect(ratings).toEqual([
    { tool_id: 'calendar', average: 4, count: 1 },
    { tool_id: 'text-line-center', average: 3.5, count: 2 },
  ])
  const visible = ToolRegistry.visible().map(({ id }) => id)
  expect(everydayTools.filter((id) => !visible.includes(id))).toEqual([])
})

test('a switch replaces the answers below its path until it is taken back', async () => {
  const server = testServer()
  await server.call('PUT', '/test/switches', { body: { path: '/api/v1', status: 503, body: { detail: '维护中' } } })
  expect(await server.call('GET', '/api/v1/config')).toEqual({ status: 503, detail: '维护中' })
  expect((await server.logIn('a', 'password')).message).toBe('账号不存在')
  await server.app.request('/test/switches', { method: 'DELETE' })
  expect(await server.call('GET', '/api/v1/config')).toMatchObject({ status: 200, features: {} })
})
