import type { RequestListener, Server, ServerResponse } from 'node:http'
import type { Socket } from 'node:net'

/** What has to come of a request in each span; even a poor phone connection brings ten times as much. */
const span = { milliseconds: 30_000, bytes: 64 * 1024 }

/** Requests that may come on a connection before the first of them is answered. Browsers send one. */
const mostAhead = 20

/** What answers may take of the memory while they wait to be read. */
const mostUnread = 256 * 1024 * 1024

/**
 * Answers the requests of a connection one after another. Node begins all that have come, but an answer that waits behind
 * another never hears that the connection has ended: the file that it reads from would stay open.
 */
export function oneByOne(answer: RequestListener): RequestListener {
  const latest = new WeakMap<Socket, ServerResponse>()
  return (incoming, outgoing) => {
    const { socket } = incoming
    const before = latest.get(socket)
    latest.set(socket, outgoing)
    const begin = () => {
      if (!socket.destroyed) answer(incoming, outgoing)
    }
    if (!before || before.closed) begin()
    else before.once('close', begin)
  }
}

/** Ends a connection on which thousands of requests wait. Node makes an error for each, mostly to note where: nobody reads it. */
function endAll(socket: Socket): void {
  const limit = Error.stackTraceLimit
  socket.prependOnceListener('close', () => {
    Error.stackTraceLimit = 0
  })
  socket.once('close', () => {
    Error.stackTraceLimit = limit
  })
  socket.destroy()
}

/**
 * Lets a request take as long as it moves. One that stands still or trickles ends, and with it what it held; an answer
 * may be longer in coming.
 */
export function endSlowRequests(server: Server, { milliseconds, bytes } = span): void {
  server.requestTimeout = 0
  const open = new WeakMap<Socket, number>()
  server.on('request', (incoming, outgoing) => {
    const { socket } = incoming
    // The rest of what had already arrived.
    if (socket.destroyed) return
    const count = (open.get(socket) ?? 0) + 1
    open.set(socket, count)
    if (count > mostAhead) endAll(socket)
    let before = socket.bytesRead
    const watch = setInterval(() => {
      if (incoming.complete || socket.destroyed) clearInterval(watch)
      else if (socket.bytesRead - before < bytes) incoming.destroy()
      before = socket.bytesRead
    }, milliseconds)
    outgoing.on('close', () => {
      clearInterval(watch)
      open.set(socket, (open.get(socket) ?? 1) - 1)
    })
  })
}

/**
 * Keeps the memory free of answers that nobody reads, which a few bytes can ask for. The newest connections keep theirs;
 * others that have something left to send end when there is too much of it.
 */
export function endUnreadAnswers(server: Server, most = mostUnread): void {
  const open = new Set<Socket>()
  server.on('request', ({ socket }) => {
    if (open.has(socket)) return
    open.add(socket)
    socket.once('close', () => open.delete(socket))
  })
  setInterval(() => {
    let unread = 0
    for (const socket of Array.from(open).reverse()) {
      unread += socket.writableLength
      if (unread > most && socket.writableLength > 0) socket.destroy()
    }
  }, 500).unref()
}
