import { type Context, Hono } from 'hono'
import { HTTPException } from 'hono/http-exception'
import { isPlainObject } from '@/core/plain_object'
import * as ToolRegistry from '@/data/catalog/tool_registry'
import type { ServiceContext } from '../context'
import { transaction } from '../database/database'
import { bodyObject, shortBody } from '../requests'
import { changesSince, clearRecentTools, put, rate, snapshot } from './cloud_state'
import { type CloudStates, stateOf } from './cloud_states'
import { hear, heardBy } from './heard_favorites'
import type { Sessions } from './sessions'

interface Item {
  readonly tool_id: string
  readonly active: boolean
  readonly value: unknown
  /** How many milliseconds ago the user decided it: a device's clock may be wrong, but not how long it waited. */
  readonly age: number
}

/** Favourites, ratings and recent tools of a user on all devices. The latest write wins; of ratings the newest. */
export function syncRoutes({ database }: ServiceContext, sessions: Sessions, states: CloudStates): Hono {
  const routes = new Hono()

  routes.get('/api/v1/sync/bootstrap', async (c) => {
    const session = await sessions.of(c)
    const state = await transaction(database, async (trx) => {
      await heardBy(session, trx)
      const state = await stateOf(trx, session.userId)
      await hear(session, trx, new Set(), state.favorites)
      return state
    })
    return c.json(snapshot(state))
  })

  routes.get('/api/v1/sync/changes', async (c) => {
    const session = await sessions.of(c)
    const cursor = Number(c.req.query('cursor') ?? 0)
    if (!Number.isSafeInteger(cursor)) throw new HTTPException(400, { message: '同步位置不正确' })
    let state = await stateOf(database, session.userId, cursor)
    // Mostly there is nothing new, and nothing to be written down.
    if (state.favorites.length > 0) {
      state = await transaction(database, async (trx) => {
        const heard = await heardBy(session, trx)
        const state = await stateOf(trx, session.userId, cursor)
        if (heard) await hear(session, trx, heard, state.favorites)
        return state
      })
    }
    return c.json({ changes: changesSince(state, cursor), next_cursor: state.cursor, has_more: false })
  })

  routes.put('/api/v1/sync/favorites', shortBody, async (c) => {
    const session = await sessions.of(c)
    const items = await itemsOf(c)
    const answer = await states.once(session.userId, keyOf(c), async (state, trx) => {
      const heard = await heardBy(session, trx)
      const decided = items.filter(({ tool_id, active }) => heard?.has(tool_id) !== active)
      for (const { tool_id, active } of decided) {
        const known = state.favorites.find((entry) => entry.tool_id === tool_id)
        if ((known?.active ?? false) !== active) put(state, 'favorites', { tool_id, active })
      }
      if (heard) await hear(session, trx, heard, decided)
    })
    return c.json(answer)
  })

  routes.put('/api/v1/sync/ratings', shortBody, async (c) => {
    const { userId } = await sessions.of(c)
    const ratings = (await itemsOf(c)).map(({ tool_id, active, value, age }) => {
      const rated_at = Math.max(0, Math.trunc(Date.now() - age))
      if (!active) return { tool_id, active, rating: null, rated_at }
      if (typeof value !== 'number' || !Number.isInteger(value) || value < 1 || value > 5) {
        throw new HTTPException(400, { message: '评分须为 1 到 5' })
      }
      return { tool_id, active, rating: value, rated_at }
    })
    const answer = await states.once(userId, keyOf(c), (state) => {
      for (const rating of ratings) rate(state, rating)
    })
    return c.json(answer)
  })

  routes.put('/api/v1/sync/recent-tools', shortBody, async (c) => {
    const { userId } = await sessions.of(c)
    const items = await itemsOf(c)
    const answer = await states.once(userId, keyOf(c), (state) => {
      for (const { tool_id, active } of items) put(state, 'recent_tools', { tool_id, active })
    })
    return c.json(answer)
  })

  routes.delete('/api/v1/sync/recent-tools', async (c) => {
    const { userId } = await sessions.of(c)
    return c.json(await states.once(userId, keyOf(c), clearRecentTools))
  })

  return routes
}

function keyOf(c: Context): string {
  const key = c.req.header('Idempotency-Key') ?? ''
  if (key.length > 200) throw new HTTPException(400, { message: 'Idempotency-Key 不能超过 200 个字符' })
  return key
}

const catalogIds = new Set(ToolRegistry.all.map(({ id }) => id))

/** What a page sends of its tools. Those that the catalog doesn't know are left out. */
async function itemsOf(c: Context): Promise<Item[]> {
  const { items } = await bodyObject(c)
  if (!Array.isArray(items)) throw new HTTPException(400, { message: '同步内容不完整' })
  const given = items.map((item) => {
    if (!isPlainObject(item) || typeof item.tool_id !== 'string' || typeof item.active !== 'boolean') {
      throw new HTTPException(400, { message: '同步内容不完整' })
    }
    const age = typeof item.age === 'number' ? Math.max(0, item.age) : 0
    return { tool_id: item.tool_id, active: item.active, value: item.value, age }
  })
  return given.filter(({ tool_id }) => catalogIds.has(tool_id))
}
