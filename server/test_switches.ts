import { setTimeout as pause } from 'node:timers/promises'
import { Hono } from 'hono'
import { textOf } from '@/core/plain_object'
import { bodyObject } from './requests'

interface Switch {
  readonly path: string
  /** Milliseconds before anything else happens. */
  readonly delay?: number
  readonly status?: number
  /** A text is sent as it is, anything else as JSON. */
  readonly body?: unknown
}

/**
 * Lets a test slow down or replace the answers of the services at a path and below it:
 * `PUT /test/switches` with a switch, `DELETE /test/switches` for all of them. Only for servers started for tests.
 */
export function testSwitches(): Hono {
  let switches: Switch[] = []
  const routes = new Hono()

  routes.put('/test/switches', async (c) => {
    const wanted = { ...(await bodyObject(c)) } as Partial<Switch>
    const path = textOf(wanted.path)
    switches = [...switches.filter((known) => known.path !== path), { ...wanted, path }]
    return c.json(switches)
  })

  routes.delete('/test/switches', (c) => {
    switches = []
    return c.json(switches)
  })

  routes.use(async (c, next) => {
    const found = switches
      .filter(({ path }) => c.req.path === path || c.req.path.startsWith(`${path.replace(/\/$/, '')}/`))
      .sort((a, b) => b.path.length - a.path.length)[0]
    if (found?.delay) await pause(found.delay)
    if (found?.status === undefined && found?.body === undefined) return next()
    const { status = 200, body = {} } = found
    const text = typeof body === 'string'
    return new Response(text ? body : JSON.stringify(body), {
      status,
      headers: { 'Content-Type': text ? 'text/plain; charset=utf-8' : 'application/json' },
    })
  })

  return routes
}
