import { once } from 'node:events'
import { createServer, request } from 'node:http'
import type { AddressInfo } from 'node:net'
import { text } from 'node:stream/consumers'
import { setTimeout as pause } from 'node:timers/promises'
import { expect, onTestFinished, test } from 'vitest'
import { endSlowRequests } from './connections'

const span = { milliseconds: 400, bytes: 1000 }

test('a request that moves and its answer may take their time, one that trickles ends', async () => {
  const outcomes: string[] = []
  const server = createServer(async (incoming, outgoing) => {
    outcomes.push(await text(incoming).catch(() => 'ended'))
    await pause(2 * span.milliseconds)
    outgoing.end('done')
  }).listen(0, '127.0.0.1')
  onTestFinished(() => void server.close())
  endSlowRequests(server, span)
  await once(server, 'listening')
  const { port } = server.address() as AddressInfo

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
