import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { expect, onTestFinished, test } from 'vitest'
import { type AddressRule, isPublicAddress } from '../relay/guarded_agent'
import { mediaRelay } from './media_relay'

async function site() {
  const server = createServer(({ url = '', headers }, response) => {
    const [, type = '', size = 0] = url.split('~')
    if (url === '/notes') for (let note = 0; note < 50; note++) response.writeEarlyHints({ link: '</a>; rel=preload' })
    if (url === '/moved') response.writeHead(302, { location: 'http://127.0.0.1:1/secret.png' }).end()
    else if (headers.range) response.writeHead(206, { 'content-type': type, 'content-range': 'bytes 1-2/4' }).end('bc')
    else response.writeHead(200, { 'content-type': type, 'set-cookie': 'a=1', 'content-length': size || 4 }).end('abcd')
  })
  onTestFinished(() => void server.close())
  await new Promise<void>((done) => server.listen(0, '127.0.0.1', done))
  return `http://0.0.0.0:${(server.address() as AddressInfo).port}`
}

const ask = (url: string, headers = {}, isAllowed: AddressRule = (address) => address === '0.0.0.0') =>
  mediaRelay(isAllowed).request(`/api/v1/vantor/media-proxy?url=${encodeURIComponent(url)}`, {
    headers: { 'sec-fetch-site': 'same-origin', ...headers },
  })

test('media pass through, also in parts, without the site’s cookies', async () => {
  const song = `${await site()}/~audio/mpeg`
  const whole = await ask(song)
  expect([whole.status, await whole.text()]).toEqual([200, 'abcd'])
  expect([whole.headers.get('content-type'), whole.headers.get('set-cookie')]).toEqual(['audio/mpeg', null])
  const part = await ask(song, { range: 'bytes=1-2' })
  expect([part.status, await part.text(), part.headers.get('content-range')]).toEqual([206, 'bc', 'bytes 1-2/4'])
})

test.each([
  ['a page', '/~text/html', {}, 403],
  ['a drawing, which can hold scripts', '/~image/svg+xml', {}, 403],
  ['a page that begins as a picture', '/~image/png,text/html', {}, 403],
  ['a film of more than 200 MB', `/~video/mp4~${2 ** 28}`, {}, 413],
  ['a redirect to this machine', '/moved', {}, 403],
  ['a site that sends notes in place of an answer', '/notes', {}, 502],
  ['a page of another site', '/~image/png', { 'sec-fetch-site': 'cross-site' }, 403],
  ['who doesn’t say where the view stands', '/~image/png', { 'sec-fetch-site': '' }, 403],
])('refuses %s', async (_what, path, headers, status) => {
  expect((await ask((await site()) + path, headers)).status).toBe(status)
})

test('refuses addresses that are not public', async () => {
  expect((await ask(`${await site()}/~image/png`, {}, isPublicAddress)).status).toBe(403)
  expect((await ask('file:///etc/passwd')).status).toBe(400)
})
