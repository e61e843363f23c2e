import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { testServer } from '../../../server/test_server'
import { CloudSync } from './cloud_sync'
import { emptySyncState, type SyncState, type SyncStore } from './sync_state'

let server: ReturnType<typeof testServer>
const devices: CloudSync[] = []

beforeEach(() => {
  server = testServer()
  vi.stubEnv('VITE_GATEWAY_ORIGIN', 'http://localhost')
  vi.stubGlobal('fetch', (url: URL, request: RequestInit) => server.app.request(url, request))
  vi.stubGlobal('navigator', { userAgent: 'Mozilla/5.0 (iPhone; CPU iPhone OS 17_5 like Mac OS X)' })
})

afterEach(async () => {
  for (const device of devices.splice(0)) await device.disconnect()
  vi.unstubAllGlobals()
  vi.unstubAllEnvs()
  vi.useRealTimers()
})

/** What IndexedDB keeps for all tabs of a browser. */
function browserStore(): SyncStore & { value: SyncState } {
  return {
    loaded: Promise.resolve(),
    value: emptySyncState,
    async update(change) {
      this.value = change(this.value)
    },
  }
}

function device(store = browserStore()) {
  const sync = new CloudSync(store)
  devices.push(sync)
  return { sync, store }
}

const fail = (path: string, status = 500) =>
  server.call('PUT', '/test/switches', { body: { path, status, body: { detail: '停机' } } })
const recover = () => server.app.request('/test/switches', { method: 'DELETE' })

/** What the cloud really has, asked for apart from the app. */
async function cloudOf(accessToken: string) {
  const { access_token: token } = await server.connect(accessToken, 'looker')
  const { favorites, ratings, recent_tools, settings } = await server.call('GET', '/api/v1/sync/bootstrap', { token })
  const ids = (entries: { tool_id: string }[]) => entries.map(({ tool_id }) => tool_id)
  return {
    favorites: ids(favorites).sort(),
    recents: ids(recent_tools),
    ratings: Object.fromEntries(
      ratings.map((entry: { tool_id: string; rating: number }) => [entry.tool_id, entry.rating]),
    ),
    preferences: settings.values,
  }
}

test('while the gateway fails everything goes on, and then the latest values arrive once', async () => {
  const { access_token, id } = await server.register('a')
  const { sync, store } = device()
  await fail('/api/v1')
  await sync.connect(access_token, id)
  expect([sync.connected, sync.status]).toEqual([false, '云同步连接失败'])

  await sync.pushFavorites(new Set(['text-sorter']), 'text-sorter')
  await sync.pushFavorites(new Set(['text-sorter', 'json-formatter']), 'json-formatter')
  await sync.syncRating('text-sorter', 2)
  await sync.syncRating('text-sorter', 5)
  await sync.recordRecent('text-sorter')
  expect(await sync.updatePreferences({ defaultTab: 2 })).toBe(false)
  expect(sync.preferences).toEqual({ defaultTab: 2 })

  await recover()
  await sync.tick()
  expect([sync.connected, sync.status, store.value.pendingWrites]).toEqual([true, '云同步正常', []])
  expect(await cloudOf(access_token)).toEqual({
    favorites: ['json-formatter', 'text-sorter'],
    recents: ['text-sorter'],
    ratings: { 'text-sorter': 5 },
    preferences: { defaultTab: 2 },
  })
})

test('a write whose answer got lost is made once', async () => {
  const { access_token, id } = await server.register('a')
  const { sync, store } = device()
  await sync.connect(access_token, id)
  const writes: string[] = []
  vi.stubGlobal('fetch', async (url: URL, request: RequestInit) => {
    const reply = await server.app.request(url, request)
    if (request.method !== 'PUT') return reply
    writes.push(new Headers(request.headers).get('Idempotency-Key') ?? '')
    if (writes.length === 1) throw new TypeError('connection lost')
    return reply
  })
  await sync.syncRating('text-sorter', 3)
  await sync.bootstrap()
  expect(sync.status).toBe('等待网络恢复')
  await sync.bootstrap()
  expect(sync.status).toBe('云同步正常')
  expect(writes).toEqual([expect.stringMatching(/^rating-device-\d+-/), writes[0]])
  const failures = store.value.events.filter(({ event_name }) => event_name === 'sync_failed')
  expect(failures).toMatchObject([{ properties: { domain: 'ratings' } }])
})

test('favourites marked while they are kept out of the cloud are there when it may have them again', async () => {
  const { access_token, id } = await server.register('a')
  const { sync } = device()
  await sync.connect(access_token, id)
  await sync.updatePreferences({ syncFavorites: false })
  await sync.pushFavorites(new Set(['text-sorter']), 'text-sorter')
  await sync.bootstrap()
  expect([sync.status, (await cloudOf(access_token)).favorites]).toEqual(['云同步正常', []])

  await sync.updatePreferences({ syncFavorites: true })
  expect(await sync.pullFavorites()).toEqual(new Set(['text-sorter']))
  expect((await cloudOf(access_token)).favorites).toEqual(['text-sorter'])
})

test('a session that the gateway ended is opened anew', async () => {
  const { access_token, id } = await server.register('a')
  const { sync, store } = device()
  let authorization: string | null = null
  vi.stubGlobal('fetch', (url: URL, request: RequestInit) => {
    authorization = new Headers(request.headers).get('Authorization') ?? authorization
    return server.app.request(url, request)
  })
  await sync.connect(access_token, id)
  await server.call('POST', '/api/v1/session/logout', { token: String(authorization).slice('Bearer '.length) })

  await sync.syncRating('text-sorter', 3)
  await expect.poll(() => [store.value.pendingWrites, sync.status]).toEqual([[], '云同步正常'])
  expect((await cloudOf(access_token)).ratings).toEqual({ 'text-sorter': 3 })
})

test('two devices see each other’s changes, and neither undoes the other’s', async () => {
  const { access_token, id } = await server.register('a')
  const [phone, tablet] = [device().sync, device().sync]
  await phone.connect(access_token, id)
  await tablet.connect(access_token, id)
  await phone.pushFavorites(new Set(['text-sorter']), 'text-sorter')
  await phone.bootstrap()

  const heard = vi.fn()
  tablet.addListener(heard)
  await tablet.pushFavorites(new Set(['json-formatter']), 'json-formatter')
  expect(await tablet.pullFavorites()).toEqual(new Set(['text-sorter', 'json-formatter']))
  expect(heard).toHaveBeenCalledTimes(1)
  expect(await phone.pullFavorites()).toEqual(new Set(['text-sorter', 'json-formatter']))

  // Without news from the feed a device lists only what its user decided.
  await fail('/api/v1/sync/changes')
  await phone.pushFavorites(new Set(['json-formatter']), 'text-sorter')
  await tablet.pushFavorites(new Set(['uuid-generator']), 'uuid-generator')
  await Promise.all([phone.bootstrap(), tablet.bootstrap()])
  expect((await cloudOf(access_token)).favorites).toEqual(['json-formatter', 'uuid-generator'])
})

test('of two ratings made offline the newer one stays, whichever arrives first', async () => {
  const { access_token, id } = await server.register('a')
  const [phone, tablet] = [device().sync, device().sync]
  await phone.connect(access_token, id)
  await tablet.connect(access_token, id)
  await fail('/api/v1/sync')
  vi.useFakeTimers({ toFake: ['Date'] })
  await phone.syncRating('text-sorter', 2)
  await tablet.syncRating('json-formatter', 2)
  vi.setSystemTime(Date.now() + 60_000)
  await phone.syncRating('json-formatter', null)
  await tablet.syncRating('text-sorter', 5)
  await recover()

  const ratingsOn = async (sync: CloudSync) =>
    (await sync.bootstrap())?.ratings.flatMap(({ tool_id, active, rating }) => (active ? [[tool_id, rating]] : []))
  await tablet.bootstrap()
  expect(await ratingsOn(phone)).toEqual([['text-sorter', 5]])
  expect(await ratingsOn(tablet)).toEqual([['text-sorter', 5]])
})

test('the account’s devices are listed with their real systems', async () => {
  const { access_token, id } = await server.register('a')
  const { sync } = device()
  // Not waited for: a reload of the devices' page asks for them at once.
  sync.connect(access_token, id)
  expect(await sync.devices()).toMatchObject([{ platform: 'ios', app_version: '1.1.6' }])
})

test('a failed pull tells its listeners once', async () => {
  const { access_token, id } = await server.register('a')
  const { sync } = device()
  await sync.connect(access_token, id)
  const heard = vi.fn(() => sync.bootstrap())
  sync.addListener(heard)
  await fail('/api/v1/sync')
  expect(await sync.bootstrap()).toBeUndefined()
  await sync.bootstrap()
  expect(heard).toHaveBeenCalledTimes(1)
})

test('what one account changed never reaches another one', async () => {
  const first = await server.register('a')
  const second = await server.register('b')
  const { sync, store } = device()
  // Made before anybody signed in: it goes to the first who does.
  await sync.syncRating('uuid-generator', 1)
  await sync.connect(first.access_token, first.id)

  await fail('/api/v1/sync')
  await sync.syncRating('text-sorter', 4)
  await sync.bootstrap()
  await sync.disconnect()
  await sync.pushFavorites(new Set(['text-sorter']), 'text-sorter')
  await recover()

  await sync.connect(second.access_token, second.id)
  expect(await sync.pullFavorites()).toEqual(new Set())
  expect(await cloudOf(second.access_token)).toMatchObject({ favorites: [], ratings: {} })
  expect(store.value.pendingWrites).toHaveLength(2)

  await sync.connect(first.access_token, first.id)
  expect(await cloudOf(first.access_token)).toMatchObject({
    favorites: ['text-sorter'],
    ratings: { 'text-sorter': 4, 'uuid-generator': 1 },
  })
  expect(store.value.pendingWrites).toEqual([])
})

test.each([
  ['a new device', {}, 'a', ['list', 'list_nobody', 'list_b']],
  [
    'one on which all wrote into the same lists',
    { firstAccount: 'a', account: 'b' },
    'b',
    ['list', 'list_nobody', 'list_a'],
  ],
])('on %s lists are of who wrote them last', async (_, state, writer, names) => {
  const store = browserStore()
  store.value = { ...emptySyncState, ...state }
  const { sync } = device(store)
  await sync.loaded
  await fail('/api/v1')
  const nameFor = async (account?: string) => {
    if (account) await sync.connect('token', account)
    else await sync.disconnect()
    return sync.privateName('list')
  }
  const other = writer === 'a' ? 'b' : 'a'
  expect([await nameFor(writer), await nameFor(), await nameFor(other)]).toEqual(names)
  expect(await nameFor(writer)).toBe('list')
  await sync.inherit('heir', writer)
  expect(await nameFor('heir')).toBe('list')
})

test('a connection that is made too late is dropped', async () => {
  const first = await server.register('a')
  const second = await server.register('b')
  await server.connect(second.access_token)
  const { sync } = device()
  const late = sync.connect(first.access_token, first.id)
  await sync.connect(second.access_token, second.id)
  await sync.updatePreferences({ owner: 'b' })
  await late
  expect(sync.preferences).toEqual({ owner: 'b' })

  const later = sync.connect(first.access_token, first.id)
  await sync.disconnect()
  await later
  expect([sync.connected, sync.status, sync.preferences]).toEqual([false, '尚未连接', {}])
})

test('what the gateway refuses is dropped, and refused preferences are said to be', async () => {
  const { access_token, id } = await server.register('a')
  const { sync, store } = device()
  await sync.connect(access_token, id)
  await sync.syncRating('text-sorter', 9)
  await sync.syncRating('json-formatter', 3)
  await sync.bootstrap()
  expect((await cloudOf(access_token)).ratings).toEqual({ 'json-formatter': 3 })

  await fail('/api/v1/me', 403)
  await expect(sync.updatePreferences({ defaultTab: 1 })).rejects.toMatchObject({ statusCode: 403, message: '停机' })
  expect(sync.preferences).toEqual({})
  expect(store.value.pendingWrites).toEqual([])
})

test.each([
  ['too many requests', 429, 3],
  ['a pause', 503, 3],
  ['a refusal', 403, undefined],
])('after %s a rating that is still wanted arrives later', async (_, status, rating) => {
  const { access_token, id } = await server.register('a')
  const { sync } = device()
  await sync.connect(access_token, id)
  await fail('/api/v1/sync/ratings', status)
  await sync.syncRating('text-sorter', 3)
  await sync.bootstrap()
  await recover()
  await sync.bootstrap()
  expect((await cloudOf(access_token)).ratings['text-sorter']).toBe(rating)
})

test('an opt-out of statistics holds at once and in the next run', async () => {
  const { access_token, id } = await server.register('a')
  const { sync, store } = device()
  await fail('/api/v1/events')
  await sync.connect(access_token, id)
  await sync.trackEvent('app_open')
  expect(store.value.events.at(-1)).toEqual({
    event_name: 'app_open',
    anonymous_id: store.value.deviceId,
    platform: 'android',
    app_version: '1.1.6',
    properties: {},
  })
  await sync.updatePreferences({ analyticsEnabled: false })
  expect(store.value.events).toEqual([])

  const next = device(store).sync
  await next.trackEvent('app_open')
  expect(store.value.events).toEqual([])
  expect(await next.analyticsEnabled()).toBe(false)
})

test('events are sent once, the newest hundred of them', async () => {
  const { sync, store } = device()
  for (let count = 0; count <= 100; count++) await sync.trackEvent('tool_opened', { tool_id: 'image-compress', count })
  await Promise.all([sync.flushEvents(), sync.flushEvents()])
  expect(store.value.events).toEqual([])
  const { usage } = await server.call('GET', '/api/v1/tools/rankings')
  expect(usage[0]).toEqual({ tool_id: 'image-compress', count: 100 })
})
