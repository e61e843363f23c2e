import { type Context, Hono } from 'hono'
import { HTTPException } from 'hono/http-exception'
import { textOf } from '@/core/plain_object'
import { type Accounts, leastUse } from '../account/accounts'
import type { ServiceContext } from '../context'
import { type Database, transaction } from '../database/database'
import type { Tables } from '../database/tables'
import { bearerToken, bodyObject, shortBody } from '../requests'
import { randomToken, tokenDigest } from '../secrets'

const minute = 60_000
const accessLife = 60 * minute
const refreshLife = 30 * 24 * 60 * minute
/** Two requests of one page may refresh at once, so a used refresh token stays good for a moment. */
const usedRefreshLife = minute
/** Each open page of a device has a session of its own, and few pages say that they close. */
const mostPages = 20
const mostDevices = 50
/** Of a session: each request that refreshes at the same moment gets two. */
const mostTokens = 40

export interface Session {
  readonly id: number
  readonly userId: string
  readonly deviceId: string
}

interface Device {
  readonly device_id: string
  readonly platform: string
  readonly app_version: string
  readonly last_active_at: string
}

type TokenKind = Tables['session_tokens']['kind']

export interface Sessions {
  readonly routes: Hono
  /** The session that a request belongs to. */
  of(c: Context): Promise<Session>
  /** Where a user has signed in, the latest used first. */
  devicesOf(userId: string): Promise<readonly Device[]>
}

export function openSessions({ database }: ServiceContext, accounts: Accounts): Sessions {
  /** A session ends with the login that opened it. */
  const find = async (token: string, kind: TokenKind) => {
    const digest = tokenDigest(token)
    const found = await database
      .selectFrom('session_tokens as token')
      .innerJoin('sessions as session', 'session.id', 'token.session_id')
      .innerJoin('logins as login', 'login.digest', 'session.login')
      .innerJoin('devices as device', (join) =>
        join.onRef('device.user_id', '=', 'session.user_id').onRef('device.device_id', '=', 'session.device_id'),
      )
      .select(['session.id', 'session.user_id as userId', 'session.device_id as deviceId', 'device.last_active_at'])
      .where('token.digest', '=', digest)
      .where('token.kind', '=', kind)
      .where('token.until', '>=', Date.now())
      .where('login.used_at', '>', leastUse())
      .executeTakeFirst()
    if (!found) throw expired()
    const { last_active_at, ...session } = found
    return { digest, session, last_active_at }
  }

  const issue = async (trx: Database, session_id: number) => {
    const now = Date.now()
    await trx.deleteFrom('session_tokens').where('until', '<', now).execute()
    await trx.deleteFrom('sessions').where('until', '<', now).execute()
    const access_token = randomToken()
    const refresh_token = randomToken()
    const tokens = [
      { digest: tokenDigest(access_token), session_id, kind: 'access', until: now + accessLife },
      { digest: tokenDigest(refresh_token), session_id, kind: 'refresh', until: now + refreshLife },
    ] as const
    await trx.insertInto('session_tokens').values(tokens).execute()
    const lasting = trx.selectFrom('session_tokens').select('until').where('session_id', '=', session_id)
    await trx
      .deleteFrom('session_tokens')
      .where('session_id', '=', session_id)
      .where('until', '<=', lasting.orderBy('until', 'desc').limit(1).offset(mostTokens))
      .execute()
    return { access_token, refresh_token }
  }

  const routes = new Hono()

  routes.post('/api/v1/session/exchange', shortBody, async (c) => {
    const body = await bodyObject(c)
    const login = tokenDigest(textOf(body.unified_access_token))
    const user_id = await accounts.userOf(login)
    if (!user_id) throw new HTTPException(401, { message: '登录已过期，请重新登录' })
    const device_id = textOf(body.device_id).slice(0, 100)
    const seen = {
      platform: textOf(body.platform).slice(0, 30),
      app_version: textOf(body.app_version).slice(0, 30),
      last_active_at: Date.now(),
    }
    const tokens = await transaction(database, async (trx) => {
      await trx
        .insertInto('devices')
        .values({ user_id, device_id, ...seen })
        .onConflict((found) => found.columns(['user_id', 'device_id']).doUpdateSet(seen))
        .execute()
      await forgetOldDevices(trx, user_id)
      const { id } = await trx
        .insertInto('sessions')
        .values({ user_id, device_id, login, until: Date.now() + refreshLife })
        .returning('id')
        .executeTakeFirstOrThrow()
      const here = trx
        .selectFrom('sessions')
        .select('id')
        .where('user_id', '=', user_id)
        .where('device_id', '=', device_id)
      const closed = await here.orderBy('id', 'desc').limit(1).offset(mostPages).executeTakeFirst()
      if (closed)
        await trx
          .deleteFrom('sessions')
          .where('id', 'in', here.where('id', '<=', closed.id))
          .execute()
      return issue(trx, id)
    })
    return c.json(tokens)
  })

  routes.post('/api/v1/session/refresh', shortBody, async (c) => {
    const { digest, session } = await find(textOf((await bodyObject(c)).refresh_token), 'refresh')
    const tokens = await transaction(database, async (trx) => {
      const going = trx
        .updateTable('sessions')
        .set({ until: Date.now() + refreshLife })
        .where('id', '=', session.id)
      // It may have ended in the meantime.
      if ((await going.executeTakeFirstOrThrow()).numUpdatedRows === 0n) throw expired()
      const until = Date.now() + usedRefreshLife
      await trx
        .updateTable('session_tokens')
        .set({ until })
        .where('digest', '=', digest)
        .where('until', '>', until)
        .execute()
      return issue(trx, session.id)
    })
    return c.json(tokens)
  })

  routes.post('/api/v1/session/logout', async (c) => {
    const { session } = await find(bearerToken(c), 'access')
    await database.deleteFrom('sessions').where('id', '=', session.id).execute()
    return c.json({})
  })

  return {
    routes,

    async of(c) {
      const { session, last_active_at } = await find(bearerToken(c), 'access')
      if (last_active_at < Date.now() - 5 * minute) {
        await database
          .updateTable('devices')
          .set({ last_active_at: Date.now() })
          .where('user_id', '=', session.userId)
          .where('device_id', '=', session.deviceId)
          .execute()
      }
      return session
    },

    async devicesOf(userId) {
      const devices = await database
        .selectFrom('devices')
        .select(['device_id', 'platform', 'app_version', 'last_active_at'])
        .where('user_id', '=', userId)
        .orderBy('last_active_at', 'desc')
        .execute()
      return devices.map((device) => ({ ...device, last_active_at: new Date(device.last_active_at).toISOString() }))
    },
  }
}

/** The devices that a user has left longest ago go, with their sessions. */
async function forgetOldDevices(trx: Database, user_id: string): Promise<void> {
  const devices = trx.selectFrom('devices').where('user_id', '=', user_id)
  const newest = devices.select('last_active_at').orderBy('last_active_at', 'desc')
  const forgetting = trx.deleteFrom('devices').where('user_id', '=', user_id)
  const { numDeletedRows: forgotten } = await forgetting
    .where('last_active_at', '<=', newest.limit(1).offset(mostDevices))
    .executeTakeFirstOrThrow()
  if (!forgotten) return
  const sessions = trx.deleteFrom('sessions').where('user_id', '=', user_id)
  await sessions.where('device_id', 'not in', devices.select('device_id')).execute()
}

function expired(): HTTPException {
  return new HTTPException(401, { message: '登录状态已过期，请重新登录' })
}
