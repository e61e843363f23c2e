import { once } from 'node:events'
import { createServer, get, type RequestListener, request } from 'node:http'
import { type AddressInfo, connect } from 'node:net'
import { buffer, text } from 'node:stream/consumers'
import { setTimeout as pause } from 'node:timers/promises'
import { expect, onTestFinished, test } from 'vitest'
import { endSlowRequests, endUnreadAnswers, oneByOne } from './connections'

const span = { milliseconds: 400, bytes: 1000 }

async function listen(answer: RequestListener) {
  const server = createServer(answer).listen(0, '127.0.0.1')
  onTestFinished(() => void server.close())
  await once(server, 'listening')
  return { server, port: (server.address() as AddressInfo).port }
}

test('a request that moves and its answer may take their time, one that trickles ends', async () => {
  const outcomes: string[] = []
  const { server, port } = await listen(async (incoming, outgoing) => {
    outcomes.push(await text(incoming).catch(() => 'ended'))
    await pause(2 * span.milliseconds)
    outgoing.end('done')
  })
  endSlowRequests(server, span)

  const moving = request({ port, method: 'POST' })
  for (let part = 0; part < 8; part++) {
    moving.write('a'.repeat(1000))
    await pause(span.milliseconds / 4)
  }
  moving.end()
  const [answer] = await once(moving, 'response')
  expect(await text(answer)).toBe('done')

  const stalled = request({ port, method: 'POST' })
  const trickle = setInterval(() => stalled.write('a'), span.milliseconds / 4)
  await expect(once(stalled, 'response')).rejects.toThrow(/socket hang up|ECONNRESET/)
  clearInterval(trickle)
  expect(outcomes.map((outcome) => outcome.length)).toEqual([8000, 'ended'.length])
})

test('what is asked for behind an unfinished answer begins after it, or never', async () => {
  const begun: (string | undefined)[] = []
  const answer: RequestListener = ({ url }, outgoing) => {
    begun.push(url)
    if (url === '/quick') outgoing.end()
  }
  const { port } = await listen(oneByOne(answer))
  const client = connect(port, '127.0.0.1')
  onTestFinished(() => void client.destroy())
  client.write(['/quick', '/endless', '/late'].map((path) => `GET ${path} HTTP/1.1\r\nHost: a\r\n\r\n`).join(''))
  await expect.poll(() => begun).toEqual(['/quick', '/endless'])
})

test('answers that nobody reads make room for newer ones', async () => {
  const bytes = 20_000_000
  const ended: (string | undefined)[] = []
  const { server, port } = await listen(({ url }, outgoing) => {
    outgoing.on('close', () => ended.push(url)).end(Buffer.alloc(bytes))
  })
  endUnreadAnswers(server, 1.5 * bytes)
  const ask = async (path: string) => (await once(get({ port, path, agent: false }), 'response'))[0]
  await ask('/old')
  const newest = await ask('/new')
  await expect.poll(() => ended).toEqual(['/old'])
  expect((await buffer(newest)).length).toBe(bytes)
})
