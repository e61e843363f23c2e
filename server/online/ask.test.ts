import type { ServerResponse } from 'node:http'
import { gzipSync } from 'node:zlib'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { readAnswerSource } from '@/core/answer_source'
import { testServer } from '../test_server'
import type { SourceAddresses } from './sources'
import { standIn } from './stand_in'

const start = Date.UTC(2026, 11, 30, 2, 20)
beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date'], now: start })
})
afterEach(() => vi.useRealTimers())

async function paper({ app }: ReturnType<typeof testServer>) {
  const answer = await app.request('/ext/news1/toolman/getMiniNews')
  return [answer.status, await answer.json(), readAnswerSource(answer.headers.get('answer-source'))]
}

const digest = { data: { date: '2026-12-30', news: ['一', '二'], tip: '早' } }
const shown = { data: { date: '2026-12-30', news: ['一', '二'], weiyu: '早' } }
const away = { detail: '暂时连不上「60 秒资讯」，请稍后重试' }

test('a good answer is asked for once, outlives its source and the server, and is never passed off as new', async () => {
  const source = await standIn({ '/v2/60s': digest })
  const first = testServer(undefined, { FEEDS: source.address })
  const answers = await Promise.all([paper(first), paper(first)])
  expect(answers).toEqual(Array(2).fill([200, shown, { name: '60 秒资讯', at: start, kept: false }]))
  expect(await paper(first)).toEqual(answers[0])
  expect(source.asked).toEqual(['/v2/60s'])

  source.stop()
  vi.setSystemTime(start + 24 * 3_600_000)
  const next = testServer(first.dataDir, { FEEDS: source.address })
  expect(await paper(next)).toEqual([200, shown, { name: '60 秒资讯', at: start, kept: true }])
  vi.setSystemTime(start + 8 * 24 * 3_600_000)
  expect(await paper(next)).toEqual([502, away, undefined])
})

test('after midnight, or when the clock was set back, the source is asked anew', async () => {
  const source = await standIn({ '/60s/2026-12-30.json': digest.data, '/60s/2026-12-31.json': digest.data })
  const feed = await standIn({ '/v2/60s': digest })
  const server = testServer(undefined, { FEEDS: feed.address, FEEDS_COPY: source.address })
  for (const time of [
    [30, 23, 58],
    [31, 0, 1],
    [30, 12, 0],
  ] as const) {
    vi.setSystemTime(Date.UTC(2026, 11, time[0], time[1] - 8, time[2]))
    expect((await server.app.request('/ext/news2/api/v2/config/android/morningPaper')).status).toBe(200)
    expect((await paper(server))[0]).toBe(200)
  }
  expect(feed.asked).toHaveLength(3)
  expect(source.asked).toEqual([30, 31, 30].map((day) => `/60s/2026-12-${day}.json`))
})

test('of a list without end only the newest pages are kept', async () => {
  const page = { content: { resultList: [{ title: '一', content: '长'.repeat(900_000) }] } }
  const source = await standIn({ '/xhtvapp/rumourSearch': page })
  const { app } = testServer(undefined, { RUMOURS: source.address })
  const ask = async (page: number) => (await app.request(`/api/v1/tools/rumors?page=${page}`)).status
  for (const number of [1, 2, 3, 4, 5]) expect(await ask(number)).toBe(200)
  source.stop()
  expect(await Promise.all([1, 2, 3, 4, 5].map(ask))).toEqual([502, 502, 200, 200, 200])
})

test('what is no paper is neither shown nor kept, and a source that fails has a moment’s rest', async () => {
  const empty = await standIn({ '/v2/60s': { data: { ...digest.data, news: ['一', { title: [] }] } } })
  const busy = await standIn({})
  const server = testServer(undefined, { FEEDS: empty.address })
  expect(await paper(server)).toEqual([502, away, undefined])

  const other = testServer(server.dataDir, { FEEDS: busy.address })
  for (let attempt = 0; attempt < 3; attempt++) expect(await paper(other)).toEqual([502, away, undefined])
  expect(busy.asked).toHaveLength(1)
})

test.each([
  ['refuses', (response: ServerResponse) => response.writeHead(429).end()],
  ['has nothing', { data: { ...digest.data, news: [] } }],
  ['keeps silent', () => {}],
])('while the first address of a source %s, the next one answers', async (_what, answer) => {
  const [first, second] = [await standIn({ '/v2/60s': answer }), await standIn({ '/v2/60s': digest })]
  const server = testServer(undefined, { FEEDS: `${first.address} ${second.address}` })
  expect(await paper(server)).toEqual([200, shown, { name: '60 秒资讯', at: start, kept: false }])
  expect(first.asked).toEqual(second.asked)
})

test('a source may send on within itself, but not to other machines at home, and nothing that unpacks to a huge file', async () => {
  const home = await standIn({ '/secret': digest })
  const redirect = (location: string) => (response: ServerResponse) => response.writeHead(302, { location }).end()
  const huge = (response: ServerResponse) =>
    response
      .writeHead(200, { 'content-encoding': 'gzip' })
      .end(gzipSync(JSON.stringify({ ...digest, more: ' '.repeat(6e6) })))
  const statuses = async (answer: unknown) => {
    const source = await standIn({ '/v2/60s': answer, '/v3': digest })
    return (await paper(testServer(undefined, { FEEDS: source.address })))[0]
  }
  expect(await Promise.all([redirect('/v3'), redirect(`${home.address}/secret`), huge].map(statuses))).toEqual([
    200, 502, 502,
  ])
  expect(home.asked).toEqual([])
})

test('a tool for which nobody is left to ask is switched off, and says why when it is asked all the same', async () => {
  const isOff = async (id: string, sources: SourceAddresses) => {
    const { features } = await testServer(undefined, sources).call('GET', '/api/v1/config')
    return `tool.${id}` in features
  }
  const address = 'http://localhost:1'
  expect(await isOff('love-talk', {})).toBe(true)
  expect(await isOff('love-talk', { AI: address })).toBe(false)
  expect(await isOff('morning-paper', { FEEDS_COPY: address })).toBe(false)
  expect(await isOff('random-song', { FEEDS_COPY: address })).toBe(true)
  expect(await paper(testServer())).toEqual([503, { detail: '这项在线服务还没有设置（SOURCE_FEEDS）' }, undefined])
})
