import type { ServerResponse } from 'node:http'
import { expect, onTestFinished, test, vi } from 'vitest'
import { standIn } from './online/stand_in'
import { testServer } from './test_server'

test.each([
  ['a page of another site', 403, { origin: 'https://evil.example' }],
  ['a form of another site that hides its address', 403, { origin: 'null', 'sec-fetch-mode': 'navigate' }],
  ['a picture on another site', 403, { 'sec-fetch-site': 'cross-site', 'sec-fetch-mode': 'no-cors' }, 'GET'],
  ['another program on this machine', 403, { 'sec-fetch-site': 'same-site', 'sec-fetch-mode': 'cors' }],
  ['a link on another site', 200, { 'sec-fetch-site': 'cross-site', 'sec-fetch-mode': 'navigate' }, 'GET'],
  ['a form on another site', 403, { 'sec-fetch-site': 'cross-site', 'sec-fetch-mode': 'navigate' }],
  ['an own page', 200, { origin: 'http://localhost', 'sec-fetch-site': 'same-origin' }],
  ['an own page in an old browser', 200, { origin: 'http://localhost' }],
  ['no page at all', 200, {}],
])('%s is answered with %i', async (_who, status, headers, method = 'POST') => {
  const { app } = testServer()
  const path = method === 'GET' ? '/api/v1/config' : '/api/v1/events/batch'
  const reply = await app.request(path, { method, headers: { host: 'localhost', ...headers } })
  expect(reply.status).toBe(status)
})

test('a request can be sent back to whoever sent it', async () => {
  const { app } = testServer()
  const request = { method: 'PUT', headers: { host: 'localhost', accept: 'a/b' }, body: '你好' }
  const reply = await app.request('/echo/get?a=1', request)
  expect(await reply.json()).toMatchObject({
    method: 'PUT',
    args: { a: '1' },
    headers: { accept: 'a/b' },
    data: '你好',
  })
})

test.each([
  ['asks only for the head of an answer', 'HEAD', false],
  ['leaves before the answer comes', 'GET', true],
])('who %s leaves no connection open behind it', async (_what, method, leaves) => {
  const closed = vi.fn()
  const socket = { destroyed: false }
  const endless = (response: ServerResponse) => {
    socket.destroyed = leaves
    response.on('close', closed).writeHead(200, { 'content-type': 'image/png' })
    const more = setInterval(() => response.destroyed || response.write(Buffer.alloc(9e4)))
    onTestFinished(() => clearInterval(more))
  }
  const { address } = await standIn({ '/a.png': endless })
  const { app } = testServer(undefined, {}, () => true)
  const path = `/api/v1/vantor/media-proxy?url=${encodeURIComponent(`${address}/a.png`)}`
  const request = { method, headers: { 'sec-fetch-site': 'same-origin' } }
  const reply = await app.request(path, request, { incoming: { socket } })
  expect(reply.status).toBe(200)
  await expect.poll(() => closed.mock.calls.length).toBe(1)
})

test('uploads that never end hold up nobody else behind the same address', async () => {
  const { account, app, call, connect, register } = testServer()
  const { access_token } = await register('甲')
  const { access_token: session } = await connect(access_token)
  const { upload_url } = (await account('exs.oss/create_upload_url', {}, access_token)).data
  const form = { Authorization: `Bearer ${session}`, 'Content-Type': 'multipart/form-data; boundary=x' }
  for (const [method, path] of [
    ['PUT', upload_url],
    ['POST', '/api/v1/vantor/image-upload'],
    ['POST', '/api/v1/inpaint'],
    ['POST', '/api/v1/live-photo/call'],
    ['POST', '/api/functions/call'],
  ]) {
    for (let count = 0; count < 10; count++)
      void app.request(path, { method, headers: form, body: new ReadableStream(), duplex: 'half' } as RequestInit)
    expect(await call('GET', '/api/v1/config'), path).toMatchObject({ status: 200 })
  }
})
