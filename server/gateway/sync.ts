import { type Context, Hono } from 'hono'
import { HTTPException } from 'hono/http-exception'
import { isPlainObject } from '@/core/plain_object'
import { bodyObject, shortBody } from '../requests'
import { type CloudStates, changesSince, clearRecentTools, once, put, snapshot } from './cloud_states'
import type { Session, Sessions } from './sessions'

interface Item {
  readonly tool_id: string
  readonly active: boolean
  readonly value: unknown
}

/** Favourites, ratings and recent tools of a user on all devices. The latest write wins. */
export function syncRoutes(sessions: Sessions, states: CloudStates): Hono {
  const routes = new Hono()

  /**
   * The favourites as the page of a session last heard of them. A page sends its whole set; only where it differs
   * from what the page had heard did the user decide, so that a page never undoes what another device just added.
   */
  const heard = new WeakMap<Session, Set<string>>()

  routes.get('/api/v1/sync/bootstrap', async (c) => {
    const session = await sessions.of(c)
    const state = snapshot(states.of(session.userId))
    heard.set(session, new Set(state.favorites.map(({ tool_id }) => tool_id)))
    return c.json(state)
  })

  routes.get('/api/v1/sync/changes', async (c) => {
    const session = await sessions.of(c)
    const cursor = Number(c.req.query('cursor') ?? 0)
    if (!Number.isInteger(cursor)) throw new HTTPException(400, { message: '同步位置不正确' })
    const state = states.of(session.userId)
    const favorites = heard.get(session)
    for (const { tool_id, active, at } of state.favorites) {
      if (at <= cursor) continue
      if (active) favorites?.add(tool_id)
      else favorites?.delete(tool_id)
    }
    return c.json({ changes: changesSince(state, cursor), next_cursor: state.cursor, has_more: false })
  })

  routes.put('/api/v1/sync/favorites', shortBody, async (c) => {
    const session = await sessions.of(c)
    const items = await itemsOf(c)
    const favorites = heard.get(session)
    return c.json(
      await states.change(session.userId, (state) =>
        once(state, keyOf(c), () => {
          for (const { tool_id, active } of items) {
            if (favorites?.has(tool_id) === active) continue
            if (active) favorites?.add(tool_id)
            else favorites?.delete(tool_id)
            const known = state.favorites.find((entry) => entry.tool_id === tool_id)
            if ((known?.active ?? false) !== active) put(state, 'favorites', { tool_id, active })
          }
        }),
      ),
    )
  })

  routes.put('/api/v1/sync/ratings', shortBody, async (c) => {
    const { userId } = await sessions.of(c)
    const ratings = (await itemsOf(c)).map(({ tool_id, active, value }) => {
      if (!active) return { tool_id, active, rating: null }
      if (typeof value !== 'number' || !Number.isInteger(value) || value < 1 || value > 5) {
        throw new HTTPException(400, { message: '评分须为 1 到 5' })
      }
      return { tool_id, active, rating: value }
    })
    return c.json(
      await states.change(userId, (state) =>
        once(state, keyOf(c), () => {
          for (const rating of ratings) put(state, 'ratings', rating)
        }),
      ),
    )
  })

  routes.put('/api/v1/sync/recent-tools', shortBody, async (c) => {
    const { userId } = await sessions.of(c)
    const items = await itemsOf(c)
    return c.json(
      await states.change(userId, (state) =>
        once(state, keyOf(c), () => {
          for (const { tool_id, active } of items) put(state, 'recent_tools', { tool_id, active })
        }),
      ),
    )
  })

  routes.delete('/api/v1/sync/recent-tools', async (c) => {
    const { userId } = await sessions.of(c)
    return c.json(await states.change(userId, (state) => once(state, keyOf(c), () => clearRecentTools(state))))
  })

  return routes
}

function keyOf(c: Context): string {
  const key = c.req.header('Idempotency-Key') ?? ''
  if (key.length > 200) throw new HTTPException(400, { message: 'Idempotency-Key 不能超过 200 个字符' })
  return key
}

async function itemsOf(c: Context): Promise<Item[]> {
  const { items } = await bodyObject(c)
  if (!Array.isArray(items)) throw new HTTPException(400, { message: '同步内容不完整' })
  return items.map((item) => {
    if (!isPlainObject(item) || typeof item.tool_id !== 'string' || typeof item.active !== 'boolean') {
      throw new HTTPException(400, { message: '同步内容不完整' })
    }
    return { tool_id: item.tool_id, active: item.active, value: item.value }
  })
}
