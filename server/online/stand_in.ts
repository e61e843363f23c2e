import { createServer, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'
import { onTestFinished } from 'vitest'

/**
 * Plays a source for a test: sends what is given for a path, with its query or for any, and 404 for every other one. A
 * function answers in its own way.
 */
export async function standIn(answers: Readonly<Record<string, unknown>>) {
  const asked: string[] = []
  const server = createServer(({ url = '' }, response) => {
    asked.push(url)
    const answer = (answers[url] ?? answers[url.replace(/\?.*/, '')]) as
      | ((response: ServerResponse) => void)
      | string
      | object
      | undefined
    if (typeof answer === 'function') return answer(response)
    response.writeHead(answer === undefined ? 404 : 200)
    response.end(typeof answer === 'string' ? answer : JSON.stringify(answer))
  })
  const stop = () => {
    server.close()
    server.closeAllConnections()
  }
  onTestFinished(stop)
  await new Promise<void>((done) => server.listen(0, '127.0.0.1', done))
  return { address: `http://127.0.0.1:${(server.address() as AddressInfo).port}`, asked, stop }
}
