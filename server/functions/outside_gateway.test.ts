import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { text } from 'node:stream/consumers'
import { expect, onTestFinished, test } from 'vitest'
import { testContext } from '../database/test_database'
import { fileFunctions } from './file_functions'
import { livePhotoLink } from './live_photo_link'

test('work with a key goes to the other gateway, and only its results come through the relay path', async () => {
  const seen: string[] = []
  const gateway = createServer(async (request, answer) => {
    if (request.url === '/result') return void answer.end('done')
    seen.push(String(request.headers['app-id']), await text(request))
    answer.end(JSON.stringify({ code: 0, data: JSON.stringify({ urls: [`${address}/result`], filename: 'a.pdf' }) }))
  }).listen(0)
  onTestFinished(() => void gateway.close())
  const address = `http://127.0.0.1:${(gateway.address() as AddressInfo).port}`
  const context = testContext()
  const sessions = { of: async () => ({ id: 1, userId: '', deviceId: '' }) }
  const keys = new URLSearchParams({ app: 'ours', 'pdf-merge': 'secret' })
  const routes = fileFunctions(context, sessions, { address, keys, isAllowed: () => true })
  const fetchResult = (url: string) => routes.request(`/api/v1/http/cors?url=${encodeURIComponent(url)}`)

  const body = new FormData()
  body.append('apiKey', 'pdf-merge')
  body.append('files[]', new Blob(['content']), '报告.pdf')
  const { data } = await (await routes.request('/api/functions/call', { method: 'POST', body })).json()
  expect(seen[0]).toBe('ours')
  expect(seen[1]).toMatch(/name="apiKey"\s+secret\s.+name="files\[\]"; filename="报告.pdf".+content/s)

  const { urls, filename } = JSON.parse(data)
  expect(filename).toBe('a.pdf')
  expect(await (await fetchResult(urls[0])).text()).toBe('done')
  expect((await fetchResult(`${address}/result`)).status).toBe(404)
})

test('a call without files comes back unchanged, its status too', async () => {
  const seen: string[] = []
  const gateway = createServer(async (request, answer) => {
    seen.push(String(request.headers['app-id']), await text(request))
    answer.writeHead(429).end('{"code": "1"}')
  }).listen(0)
  onTestFinished(() => void gateway.close())
  const address = `http://127.0.0.1:${(gateway.address() as AddressInfo).port}`
  const keys = new URLSearchParams({ app: 'ours', 'live-photo-link': 'secret' })
  const parse = livePhotoLink({ address, keys, isAllowed: () => true }, async () => ({}))
  const answer = (await parse({ url: 'https://a.test/1' }, '')) as Response
  expect([answer.status, await answer.text()]).toEqual([429, '{"code": "1"}'])
  expect(seen).toEqual(['ours', '{"apiKey":"secret","data":{"url":"https://a.test/1"}}'])
})
