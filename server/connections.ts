import type { Server } from 'node:http'

/**
 * Lets a request take as long as it moves. One of which nothing has come for so many milliseconds ends, and with it what
 * it held; an answer may be longer in coming.
 */
export function endStalledRequests(server: Server, quiet = 60_000): void {
  server.requestTimeout = 0
  server.setTimeout(quiet)
  // Node closes a quiet connection unless one of these listens.
  server.on('request', (incoming, outgoing) => {
    // Told only while the request isn't whole.
    incoming.on('timeout', () => incoming.destroy())
    outgoing.on('timeout', () => {})
  })
}
