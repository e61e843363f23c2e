import { createServer, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'
import { afterEach, expect, onTestFinished, test, vi } from 'vitest'
import * as DownloadSpeedService from './download_speed_service'

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllEnvs()
})

/** Plays the node that is downloaded from. */
async function node(answer: (response: ServerResponse) => void) {
  const server = createServer((_request, response) => answer(response))
  onTestFinished(() => {
    server.close()
    server.closeAllConnections()
  })
  await new Promise<void>((done) => server.listen(0, '127.0.0.1', done))
  vi.stubEnv('VITE_SPEED_TEST_ORIGIN', `http://127.0.0.1:${(server.address() as AddressInfo).port}`)
}

const { signal } = new AbortController()

test('a node that falls silent is given up, one that refuses is quoted', async () => {
  await node((response) => void response.write('x'))
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  const run = DownloadSpeedService.run(5, signal, () => {})
  const failed = expect(run).rejects.toThrow('测速节点没有响应')
  for (let second = 0; second < 20; second++) {
    await new Promise((next) => setImmediate(next))
    await vi.advanceTimersByTimeAsync(1000)
  }
  await failed
  vi.useRealTimers()

  await node((response) => void response.writeHead(404).end())
  await expect(DownloadSpeedService.run(5, signal, () => {})).rejects.toThrow('测速节点返回 404')
})

test('whoever leaves ends the download', async () => {
  const page = new AbortController()
  const closed = vi.fn()
  await node((response) => {
    response.on('close', closed)
    response.write('x', () => page.abort())
  })
  await expect(DownloadSpeedService.run(5, page.signal, () => {})).rejects.toThrow()
  await expect.poll(() => closed).toHaveBeenCalled()
})
