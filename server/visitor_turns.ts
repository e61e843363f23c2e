import { AsyncLocalStorage } from 'node:async_hooks'
import type { Context, MiddlewareHandler } from 'hono'

/** Requests of a visitor that go on at a time. */
const most = {
  /** Those that this server works on: fewer than the database has connections. */
  turns: 6,
  /** Those whose bodies are coming, and those that other sites answer: more than any page sends. */
  bodies: 100,
  /** Those whose bodies are pictures: the memory holds them whole. */
  pictures: 20,
  sites: 100,
}

type Leave = () => void
/** Waits for a place. */
type Line = () => Promise<Leave>

interface Visitor extends Readonly<Record<keyof typeof most, Line>> {
  /** What of theirs isn't answered yet. */
  requests: number
}

interface Request {
  readonly visitor: Visitor
  /** Whether nobody waits for the answer any more. */
  isGivenUp(): boolean
  /** Undefined while the request has no turn. */
  leave?: Leave
}

const current = new AsyncLocalStorage<Request>()

/** Called by what begins to wait for something else than this server, such as other work: the visitor's next request comes. */
export function leaveTurn(): void {
  const request = current.getStore()
  request?.leave?.()
  if (request) request.leave = undefined
}

async function away<Value>(place: Exclude<keyof typeof most, 'turns'>, run: () => Promise<Value>): Promise<Value> {
  leaveTurn()
  const request = current.getStore()
  const leave = await request?.visitor[place]()
  try {
    if (request?.isGivenUp()) throw new Error('given up')
    return await run()
  } finally {
    leave?.()
  }
}

/** Asks another site. The visitor's other requests go on meanwhile. */
export function askOutside<Value>(ask: () => Promise<Value>): Promise<Value> {
  return away('sites', ask)
}

/** Takes a body, which may be long in coming, and then waits for the next turn. Until it has one no other body takes its place. */
export function receiveBody<Body>(read: () => Promise<Body>, kind: 'bodies' | 'pictures'): Promise<Body> {
  return away(kind, async () => {
    const body = await read()
    const request = current.getStore()
    if (request) request.leave = await request.visitor.turns()
    return body
  })
}

/**
 * Lets the requests of each visitor wait for one another, so that nobody's thousands hold up those of the others.
 * `nameOf` tells whose a request is.
 */
export function inTurn(nameOf: (c: Context) => string): MiddlewareHandler {
  const visitors = new Map<string, Visitor>()

  return async (c: Context, next) => {
    const name = nameOf(c)
    const visitor = visitors.get(name) ?? {
      turns: openLine(most.turns),
      bodies: openLine(most.bodies),
      pictures: openLine(most.pictures),
      sites: openLine(most.sites),
      requests: 0,
    }
    visitors.set(name, visitor)
    visitor.requests++
    const isGivenUp = () => Boolean(c.env?.incoming?.socket?.destroyed)
    const request: Request = { visitor, isGivenUp, leave: await visitor.turns() }
    try {
      if (isGivenUp()) return c.body(null)
      await current.run(request, next)
    } finally {
      request.leave?.()
      visitor.requests--
      if (visitor.requests === 0) visitors.delete(name)
    }
  }
}

/** Lets so many go on at a time. One begins in a round of the event loop: those of other visitors come in between. */
function openLine(most: number): Line {
  const waiting: ((leave: Leave) => void)[] = []
  let running = 0
  let isNextComing = false

  const beginNext = () => {
    if (isNextComing || running === most || waiting.length === 0) return
    isNextComing = true
    setImmediate(() => {
      isNextComing = false
      running++
      waiting.shift()?.(leave)
      beginNext()
    })
  }
  const leave = () => {
    running--
    beginNext()
  }
  return () =>
    new Promise((begin) => {
      waiting.push(begin)
      beginNext()
    })
}
