import { once } from 'node:events'
import { createServer, request } from 'node:http'
import type { AddressInfo } from 'node:net'
import { text } from 'node:stream/consumers'
import { setTimeout as pause } from 'node:timers/promises'
import { expect, onTestFinished, test } from 'vitest'
import { endStalledRequests } from './connections'

const quiet = 400

test('a request and its answer may take longer than a stalled request lives', async () => {
  const outcomes: string[] = []
  const server = createServer(async (incoming, outgoing) => {
    outcomes.push(await text(incoming).catch(() => 'ended'))
    await pause(2 * quiet)
    outgoing.end('done')
  }).listen(0, '127.0.0.1')
  onTestFinished(() => void server.close())
  endStalledRequests(server, quiet)
  await once(server, 'listening')
  const { port } = server.address() as AddressInfo

  const moving = request({ port, method: 'POST' })
  for (let part = 0; part < 8; part++) {
    moving.write('a')
    await pause(quiet / 4)
  }
  moving.end()
  const [answer] = await once(moving, 'response')
  expect(await text(answer)).toBe('done')

  const stalled = request({ port, method: 'POST' })
  stalled.write('a')
  await expect(once(stalled, 'response')).rejects.toThrow('socket hang up')
  expect(outcomes).toEqual(['aaaaaaaa', 'ended'])
})
