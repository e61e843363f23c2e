import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { inpaint } from './inpaint_api'

const fetch = vi.fn<(url: URL, request: RequestInit) => Promise<Response>>()
const part = { image: new Blob(['image']), mask: new Blob(['mask']) }

beforeEach(() => {
  vi.stubEnv('VITE_GATEWAY_ORIGIN', 'https://gateway.example')
  vi.stubGlobal('fetch', fetch)
})
afterEach(() => {
  vi.unstubAllEnvs()
  vi.unstubAllGlobals()
  fetch.mockReset()
})

test('only the gateway gets the session’s token', async () => {
  fetch.mockImplementation(async () => new Response('picture'))
  const sent = async () => {
    expect(await (await inpaint(part, 'secret')).text()).toBe('picture')
    const [url, { headers, body }] = fetch.mock.lastCall ?? [new URL('x:'), {}]
    expect([...(body as FormData).keys()]).toEqual(['image', 'mask'])
    return [url.href, new Headers(headers).get('Authorization')]
  }
  expect(await sent()).toEqual(['https://gateway.example/api/v1/inpaint', 'Bearer secret'])
  vi.stubEnv('VITE_INPAINT_ADDRESS', 'https://fill.example/v2')
  expect(await sent()).toEqual(['https://fill.example/v2', null])
})

test.each([
  [404, '<html>', '去水印服务未开通，可使用「图片去水印（本地）」'],
  [429, '{"message":"上一处还在处理，请稍后再试"}', '上一处还在处理，请稍后再试'],
  [413, '', '图片过大，请压缩后重试'],
  [500, '<html>', '上传失败（HTTP 500），请稍后重试'],
])('an answer %i %s is a sentence', async (status, body, sentence) => {
  fetch.mockResolvedValueOnce(new Response(body, { status }))
  await expect(inpaint(part, '')).rejects.toThrow(sentence)
})

test('without a network there is a sentence too', async () => {
  fetch.mockRejectedValueOnce(new TypeError('Failed to fetch'))
  await expect(inpaint(part, '')).rejects.toThrow('网络连接失败，请检查网络后重试')
})
