import { createServer, type RequestListener, type Server } from 'node:http'
import type { AddressInfo } from 'node:net'
import { serve } from '@hono/node-server'
import { afterEach, expect, test, vi } from 'vitest'
import { relayFetch } from '@/platform/http/relay_fetch'
import { createApp } from '../app'
import { testContext } from '../database/test_database'
import { isPublicAddress } from './guarded_agent'
import { relayToken } from './token'

const context = testContext()

const open: { close(): void }[] = []
afterEach(() => {
  vi.unstubAllGlobals()
  for (const server of open.splice(0)) server.close()
})

async function addressOf(server: Server): Promise<string> {
  open.push(server)
  if (!server.listening) await new Promise((done) => server.once('listening', done))
  return `http://127.0.0.1:${(server.address() as AddressInfo).port}`
}

/** Another site. Pages ask for "localhost" and 127.0.0.1 themselves, so it goes by a further address of this machine. */
async function site(answer: RequestListener): Promise<string> {
  return (await addressOf(createServer(answer).listen(0))).replace('127.0.0.1', '0.0.0.0')
}

/** What the relay itself answers to a request for an address. */
function ask(url: string, headers: Record<string, string> = {}, isAllowed?: () => boolean, token = 'secret') {
  const app = createApp({ ...context, relay: { token, isAllowed } })
  const request = encodeURIComponent(JSON.stringify({ url, method: 'GET', headers: {} }))
  return app.request(`http://${headers.host ?? 'localhost'}/relay`, {
    method: 'POST',
    headers: { host: 'localhost', 'relay-token': 'secret', 'relay-request': request, ...headers },
  })
}

/** Makes this test a page of a local server, whose relay may reach what `isAllowed` says. */
async function beOwnPage(isAllowed: () => boolean): Promise<void> {
  const { fetch } = createApp({ ...context, relay: { token: 'secret', isAllowed } })
  const address = await addressOf(serve({ fetch, port: 0, hostname: '127.0.0.1' }) as Server)
  vi.stubGlobal('document', { baseURI: `${address}/`, querySelector: () => ({ content: 'secret' }) })
}

/** What the name servers know. */
const names: Readonly<Record<string, readonly string[]>> = { 'half.example': ['0.0.0.0', '10.0.0.1'] }
vi.mock('node:dns/promises', () => ({
  Resolver: class {
    resolve4 = async (name: string) => names[name] ?? Promise.reject(new Error('unknown'))
    resolve6 = async () => Promise.reject(new Error('none'))
  },
}))

vi.mock('node:os', async (original) => ({
  ...(await original<typeof import('node:os')>()),
  networkInterfaces: () => ({ home: [{ cidr: '2606:4700:1:2::5/128' }, { cidr: null }] }),
}))

test.each([
  ['8.8.8.8', true],
  ['2606:4700::1111', true],
  ['2606:4700:1:2:a::1', false],
  ['127.0.0.1', false],
  ['0.0.0.0', false],
  ['10.1.2.3', false],
  ['172.16.0.1', false],
  ['192.168.1.1', false],
  ['169.254.169.254', false],
  ['168.63.129.16', false],
  ['100.64.0.1', false],
  ['224.0.0.1', false],
  ['255.255.255.255', false],
  ['198.18.0.1', false],
  ['::1', false],
  ['fe80::1%eth0', false],
  ['fd00::1', false],
  ['::ffff:192.168.1.1', false],
  ['64:ff9b::7f00:1', false],
  ['2002:7f00:1::', false],
])('address %s is public: %s', (address, expected) => {
  expect(isPublicAddress(address)).toBe(expected)
})

test.each([
  ['a name that leads to this machine', 'http://localhost', 403],
  ['a name that leads home as well', 'http://half.example', 403],
  ['a name that nobody knows', 'http://unknown.example', 502],
  ['an address in another notation', 'http://0x7f.1', 403],
  ['an IPv6 address', 'http://[::1]', 403],
  ['an IPv4 address written as IPv6', 'http://[::ffff:7f00:1]', 403],
  ['another scheme', 'ftp://localhost', 400],
])('the relay refuses %s', async (_what, host, status) => {
  const reached = vi.fn<RequestListener>((_request, response) => void response.end())
  const { port } = new URL(await site(reached))
  expect((await ask(`${host}:${port}/`)).status).toBe(status)
  expect(reached).not.toHaveBeenCalled()
})

test.each([
  ['without the token', { 'relay-token': '' }, 401],
  ['with a wrong token', { 'relay-token': 'secreT' }, 401],
  ['from another origin', { origin: 'https://evil.example' }, 403],
  ['under a name of another site', { host: 'evil.example' }, 421],
  ['from its own page, and says when a site is down', { origin: 'http://localhost' }, 502],
])('the relay answers requests %s', async (_what, headers, status) => {
  expect((await ask('http://127.0.0.1:9/', headers, () => true)).status).toBe(status)
})

test('a stranger’s request is refused before its body is read', async () => {
  const app = createApp({ ...context, relay: { token: 'secret' } })
  const pull = vi.fn()
  const body = new ReadableStream({ pull }, { highWaterMark: 0 })
  const upload = { method: 'POST', headers: { host: 'localhost', 'relay-token': 'guess' }, body, duplex: 'half' }
  expect((await app.request('/relay', upload)).status).toBe(401)
  expect(pull).not.toHaveBeenCalled()
})

test('the token is the same for all servers, and opens nothing where there is none', async () => {
  await context.ready
  const [token, ...others] = await Promise.all([1, 2, 3].map(() => relayToken(context.database)))
  expect(token).toMatch(/^[\w-]{43}$/)
  expect(new Set(others)).toEqual(new Set([token]))
  expect((await ask('http://127.0.0.1:9/', { 'relay-token': '' }, () => true, '')).status).toBe(401)
})

test('a site is always asked by its own name', async () => {
  const address = await site((request, response) => void response.end(request.headers.host))
  const request = { url: address, method: 'GET', headers: { Host: 'other.example' } }
  const answer = await ask(address, { 'relay-request': encodeURIComponent(JSON.stringify(request)) }, () => true)
  expect(await answer.text()).toBe(new URL(address).host)
})

test('request and answer pass through whole, the answer as it arrives', async () => {
  let finish = () => {}
  const address = await site(async (request, response) => {
    let body = ''
    for await (const chunk of request) body += chunk
    const { cookie, 'user-agent': agent, 'relay-token': token, 'content-type': type } = request.headers
    response.writeHead(418, 'Teapot', { 'set-cookie': ['a=1', 'b=2'], connection: 'close' })
    response.write(JSON.stringify([request.method, request.url, body, cookie, agent, token ?? null, type ?? null]))
    finish = () => response.end('end')
  })
  await beOwnPage(() => true)

  const answer = await relayFetch(`${address}/path?q=中`, {
    method: 'PUT',
    headers: { Cookie: 'mine=1', 'User-Agent': 'me/1', Connection: 'upgrade' },
    body: new TextEncoder().encode('你好'),
  })
  expect([answer.status, answer.statusText, answer.ok]).toEqual([418, 'Teapot', false])
  expect(answer.headers.getSetCookie()).toEqual(['a=1', 'b=2'])
  const reader = answer.body?.getReader()
  const first = new TextDecoder().decode((await reader?.read())?.value)
  expect(JSON.parse(first)).toEqual(['PUT', '/path?q=%E4%B8%AD', '你好', 'mine=1', 'me/1', null, null])
  finish()
  expect(new TextDecoder().decode((await reader?.read())?.value)).toBe('end')
})

test('a body that doesn’t say how long it is passes on as it comes, and what breaks off tells nothing of the site', async () => {
  let finish = () => {}
  const body = new ReadableStream({
    start(upload) {
      upload.enqueue(new TextEncoder().encode('first'))
      finish = () => upload.close()
    },
  })
  const address = await site((request, response) => {
    request.once('data', (part) => {
      response.write(part)
      finish()
    })
    request.on('end', () => response.destroy())
  })
  const request = encodeURIComponent(JSON.stringify({ url: address, method: 'POST', headers: {} }))
  const app = createApp({ ...context, relay: { token: 'secret', isAllowed: () => true } })
  const headers = { host: 'localhost', 'relay-token': 'secret', 'relay-request': request }
  const answer = await app.request('/relay', { method: 'POST', headers, body, duplex: 'half' } as RequestInit)
  expect(await answer.text().catch(Object.keys)).toEqual([])
})

test('a request too long for the relay is refused in words', async () => {
  await beOwnPage(() => true)
  await expect(relayFetch(`http://0.0.0.0/?${'x'.repeat(20_000)}`)).rejects.toThrow('太长')
})

test('a redirect is followed, but never to this machine', async () => {
  const secret = vi.fn<RequestListener>((_request, response) => void response.end('secret'))
  const inner = await site(secret)
  const outer = await site((request, response) => {
    const target = request.url === '/away' ? `${inner}/` : '/there'
    if (request.url === '/there') response.end('arrived')
    else response.writeHead(302, { location: target }).end()
  })
  await beOwnPage(() => true)
  const answer = await relayFetch(`${outer}/start`)
  expect([await answer.text(), answer.url]).toEqual(['arrived', `${outer}/there`])

  await beOwnPage(vi.fn(() => false).mockReturnValueOnce(true))
  await expect(relayFetch(`${outer}/away`)).rejects.toThrow('不能访问本机或内网地址')
  expect(secret).not.toHaveBeenCalled()
})
