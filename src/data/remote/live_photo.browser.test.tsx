import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { createLivePhotoJob, fetchLivePhotoJob, resolveLivePhotoUrl } from './live_photo_api'
import { saveLivePhoto } from './live_photo_saver'

const fetch = vi.fn<typeof globalThis.fetch>()
beforeEach(() => vi.stubGlobal('fetch', fetch))
afterEach(() => {
  vi.unstubAllGlobals()
  vi.restoreAllMocks()
  fetch.mockReset()
})

const item = { id: '1', kind: 'image', name: 'a', file: new File(['a'], 'a') } as const
const report = () => {}

test('what can’t be sent isn’t, and a service that isn’t there is a sentence', async () => {
  await expect(createLivePhotoJob([], { report })).rejects.toThrow('请先选择素材')
  await expect(createLivePhotoJob(Array(10).fill(item), { report })).rejects.toThrow('一次最多 9 个素材')
  // The tests' own server answers, but knows no live photos.
  await expect(createLivePhotoJob([item], { report })).rejects.toMatchObject({ message: '请求失败（404）', code: 404 })
})

const done = { live_url: ' /a.jpg ', cover_url: null }
test.each<[string, number, unknown, unknown]>([
  ['runs', 200, { status: 'RUNNING', progress: '37.5' }, { status: 'running', progress: 0.375 }],
  ['queued, beyond all', 200, { status: 'queued', progress: 250 }, { status: 'queued', progress: 1 }],
  [
    'another platform’s',
    200,
    { status: 'succeeded', result: { ios: done } },
    { result: { liveUrl: '/a.jpg', coverUrl: '' } },
  ],
  ['no link', 200, { status: 'succeeded', result: { ios: {} } }, { status: 'succeeded', result: undefined }],
  ['failed', 200, { status: 'failed', error: ' moov atom ' }, { status: 'failed', error: 'moov atom' }],
  ['gone', 410, undefined, { status: 'expired' }],
  ['unknown', 404, undefined, { status: 'failed', error: '任务不存在或已删除，请重新制作' }],
])('a job that is %s', async (_, status, data, snapshot) => {
  fetch.mockResolvedValueOnce(Response.json({ code: 0, message: 'success', data }, { status }))
  expect(await fetchLivePhotoJob('1')).toMatchObject(snapshot as object)
})

test.each<[unknown, unknown]>([
  [{ code: 5, message: '结果已过期' }, { status: 'expired' }],
  [
    { code: '0', msg: 'Job Not Found' },
    { status: 'failed', error: 'Job Not Found' },
  ],
  [
    { code: 7, message: '忙' },
    { message: '忙', code: 7 },
  ],
  [[], { message: '查询 Live 动图任务失败', code: 200 }],
])('a refusal %j', async (reply, outcome) => {
  fetch.mockResolvedValueOnce(Response.json(reply))
  expect(await fetchLivePhotoJob('1').catch((error) => error)).toMatchObject(outcome as object)
})

test('links of the service become addresses', () => {
  const links = ['a?b=1', '/a', 'https://x.example/a', ' ']
  expect(links.map(resolveLivePhotoUrl)).toEqual([`${location.origin}/a?b=1`, `${location.origin}/a`, links[2], ''])
})

const photo = () => new Response(Uint8Array.of(0xff, 0xd8, 1))
const html = () => new Response('<html>', { headers: { 'Content-Type': 'text/html; charset=utf-8' } })
test.each<[string, (() => Response)[], object]>([
  ['at the second try', [() => Response.error(), photo], { savedId: expect.stringMatching(/^\d{8}_\d{6}\.MP\.jpg$/) }],
  [
    'not once it is gone',
    [() => new Response('', { status: 410 })],
    { failure: 'expired', message: '结果已过期，请重新生成' },
  ],
  ['not when it is a page', [html], { failure: 'parse' }],
  ['not when it is another platform’s', [() => new Response('PK')], { failure: 'parse' }],
  ['not when the network is away', [() => new Response(''), () => new Response('')], { failure: 'network' }],
])('a live photo is saved %s', async (_, answers, outcome) => {
  const click = vi.spyOn(HTMLAnchorElement.prototype, 'click').mockImplementation(() => {})
  for (const answer of answers) {
    const response = answer()
    if (response.type === 'error') fetch.mockRejectedValueOnce(new TypeError('no network'))
    else fetch.mockResolvedValueOnce(response)
  }
  expect(await saveLivePhoto({ liveUrl: '/a.jpg', coverUrl: '' })).toMatchObject(outcome)
  expect(fetch).toHaveBeenCalledTimes(answers.length)
  expect(click).toHaveBeenCalledTimes('savedId' in outcome ? 1 : 0)
})
