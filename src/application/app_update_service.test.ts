import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import * as AppUpdateService from './app_update_service'

beforeEach(() => {
  vi.stubEnv('VITE_GATEWAY_ORIGIN', 'http://localhost')
  vi.stubGlobal('navigator', { userAgent: '' })
})
afterEach(() => {
  vi.unstubAllEnvs()
  vi.unstubAllGlobals()
})

const answerWith = (status: number, body: unknown) => {
  const text = typeof body === 'string' ? body : JSON.stringify(body)
  vi.stubGlobal('fetch', async () => new Response(text, { status }))
}

test.each([
  [' Red-mi ', 'xiaomi'],
  ['HUAWEI', 'huawei'],
  ['', 'official'],
])('a phone of "%s" is updated through %s', (vendor, channel) => {
  expect(AppUpdateService.resolveUpdateChannel(vendor)).toBe(channel)
})

test('a build for a store is updated there', () => {
  vi.stubEnv('VITE_BUILD_CHANNEL', 'tencent')
  expect(AppUpdateService.resolveUpdateChannel('HUAWEI')).toBe('tencent')
})

test('an update shows its lines and the addresses that it has', async () => {
  const targets = [{ type: 'store', url: '' }, { type: 'page' }, 'x', { url: 'https://example.com/app' }]
  answerWith(200, { data: { has_update: true, update_required: 1, changelog: [' ', '新工具', 3], targets } })
  expect(await AppUpdateService.check()).toEqual({
    hasUpdate: true,
    updateRequired: false,
    versionName: '',
    changelog: ['新工具', '3'],
    targets: [{ url: 'https://example.com/app' }],
  })
})

test.each([
  [201, { data: {} }, '更新服务暂时不可用'],
  [200, { data: [] }, '更新服务暂时不可用'],
  [500, {}, '更新服务暂时不可用'],
  [200, '<html>', '网络异常，请检查网络后重试'],
  [200, { data: { changelog: '新工具' } }, '网络异常，请检查网络后重试'],
])('status %i with %o reads %s', async (status, body, message) => {
  answerWith(status, body)
  await expect(AppUpdateService.check()).rejects.toThrow(message)
})
