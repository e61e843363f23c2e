import { AsyncLocalStorage } from 'node:async_hooks'
import type { Context, MiddlewareHandler } from 'hono'
import { clientAddress } from './requests'

/** Requests of a visitor that this server works on at a time: fewer than the database has connections. */
const most = 6

interface Visitor {
  running: number
  /** Whether the next one begins in the next round of the event loop. */
  isNextComing: boolean
  readonly waiting: (() => void)[]
}

const current = new AsyncLocalStorage<() => void>()

/** Called by what begins to wait for something else than this server, such as another site: the visitor's next request comes. */
export function leaveTurn(): void {
  current.getStore()?.()
}

/**
 * Lets the requests of each visitor wait for one another, so that nobody's thousands hold up those of the others. One of
 * each visitor begins in a round of the event loop: the others' come in between.
 */
export function inTurn(): MiddlewareHandler {
  const visitors = new Map<string, Visitor>()

  const beginNext = (name: string, visitor: Visitor) => {
    if (visitor.isNextComing || visitor.running === most) return
    if (visitor.running === 0 && visitor.waiting.length === 0) visitors.delete(name)
    visitor.isNextComing = visitor.waiting.length > 0
    if (!visitor.isNextComing) return
    setImmediate(() => {
      visitor.isNextComing = false
      visitor.running++
      visitor.waiting.shift()?.()
      beginNext(name, visitor)
    })
  }

  return async (c: Context, next) => {
    const name = clientAddress(c)
    const visitor = visitors.get(name) ?? { running: 0, isNextComing: false, waiting: [] }
    visitors.set(name, visitor)
    await new Promise<void>((begin) => {
      visitor.waiting.push(begin)
      beginNext(name, visitor)
    })
    let isIn = true
    const leave = () => {
      if (!isIn) return
      isIn = false
      visitor.running--
      beginNext(name, visitor)
    }
    // Nobody waits any more for what was given up in the meantime.
    if (c.env?.incoming?.socket?.destroyed) {
      leave()
      return c.body(null)
    }
    await current.run(leave, next).finally(leave)
  }
}
