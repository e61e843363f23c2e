import type { Server } from 'node:http'

/** What has to come of a request in each span; even a poor phone connection brings ten times as much. */
const span = { milliseconds: 30_000, bytes: 64 * 1024 }

/**
 * Lets a request take as long as it moves. One that stands still or trickles ends, and with it what it held; an answer
 * may be longer in coming.
 */
export function endSlowRequests(server: Server, { milliseconds, bytes } = span): void {
  server.requestTimeout = 0
  server.on('request', (incoming, outgoing) => {
    const { socket } = incoming
    let before = socket.bytesRead
    const watch = setInterval(() => {
      if (incoming.complete) clearInterval(watch)
      else if (socket.bytesRead - before < bytes) incoming.destroy()
      before = socket.bytesRead
    }, milliseconds)
    outgoing.on('close', () => clearInterval(watch))
  })
}
