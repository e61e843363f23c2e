import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import * as TesselBackendApi from './tessel_backend_api'

const fetch = vi.fn<(url: URL, request: RequestInit) => Promise<Response>>()

beforeEach(() => {
  vi.stubEnv('VITE_GATEWAY_ORIGIN', 'https://gateway.example')
  vi.stubGlobal('fetch', fetch)
})
afterEach(() => {
  vi.unstubAllEnvs()
  vi.unstubAllGlobals()
  vi.useRealTimers()
})

const answerWith = (status: number, body: string) => fetch.mockResolvedValueOnce(new Response(body, { status }))

test.each([
  [401, '{"detail":"登录已过期"}', 401, '登录已过期'],
  [400, '{"detail":7}', 400, '7'],
  [500, '{"error":"x"}', 500, '云同步失败'],
  [500, '[]', 500, '云同步失败'],
])('a refusal %i %s has its own words', async (status, body, statusCode, detail) => {
  answerWith(status, body)
  await expect(TesselBackendApi.config()).rejects.toMatchObject({ statusCode, detail, message: detail })
})

test.each([
  [502, '<html>'],
  [200, ''],
  [200, '[]'],
])('an answer %i "%s" that is no object of ours is no refusal', async (status, body) => {
  answerWith(status, body)
  await expect(TesselBackendApi.config()).rejects.toThrow('云服务返回的内容无法识别')
})

test('lists keep their objects, and anything else is a failure', async () => {
  answerWith(200, '[{"id":1},2,"x"]')
  expect(await TesselBackendApi.announcements()).toEqual([{ id: 1 }])
  answerWith(200, '{"id":1}')
  await expect(TesselBackendApi.announcements()).rejects.toMatchObject({ statusCode: 200, detail: '内容加载失败' })
})

test('writes carry their token, their key and every known tool', async () => {
  answerWith(200, '{}')
  await TesselBackendApi.syncFavorites('t', new Set(['a']), new Set(['a', 'b']), 'k')
  const [url, request] = fetch.mock.lastCall ?? []
  expect(String(url)).toBe('https://gateway.example/api/v1/sync/favorites')
  expect(Object.fromEntries(new Headers(request?.headers))).toMatchObject({
    authorization: 'Bearer t',
    'content-type': 'application/json',
    'idempotency-key': 'k',
  })
  expect(JSON.parse(String(request?.body))).toEqual({
    items: [
      { tool_id: 'a', active: true },
      { tool_id: 'b', active: false },
    ],
  })
})

test('the id of a sign-in stays one part of the address', async () => {
  answerWith(200, '{}')
  await TesselBackendApi.qqLoginSessionStatus('a/b c')
  expect(String(fetch.mock.lastCall?.[0])).toBe('https://gateway.example/api/v1/auth/qq/session/a%2Fb%20c')
})

test('no answer within 15 seconds is a failure', async () => {
  vi.useFakeTimers()
  fetch.mockImplementationOnce(
    (_, { signal }) => new Promise((_, reject) => signal?.addEventListener('abort', () => reject(signal.reason))),
  )
  const failure = expect(TesselBackendApi.config()).rejects.toThrow('请求超时')
  await vi.advanceTimersByTimeAsync(15_000)
  await failure
})
