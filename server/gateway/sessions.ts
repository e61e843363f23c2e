import { type Context, Hono } from 'hono'
import { HTTPException } from 'hono/http-exception'
import { textOf } from '@/core/plain_object'
import type { Accounts } from '../account/accounts'
import type { ServiceContext } from '../context'
import { bearerToken, bodyObject, shortBody } from '../requests'
import { randomToken, tokenDigest } from '../secrets'
import { openDocument } from '../store'

const minute = 60_000
const accessLife = 60 * minute
const refreshLife = 30 * 24 * 60 * minute
/** Two requests of one page may refresh at once, so a used refresh token stays good for a moment. */
const usedRefreshLife = minute
/** Each open page of a device has a session of its own, and few pages say that they close. */
const mostPages = 20

export interface Session {
  readonly userId: string
  readonly deviceId: string
  /** The digest of the account token that opened the session; the session ends with that login. */
  readonly login: string
}

interface Token {
  readonly session: string
  readonly kind: 'access' | 'refresh'
  until: number
}

interface Device {
  readonly userId: string
  readonly device_id: string
  platform: string
  app_version: string
  last_active_at: string
}

export type Sessions = ReturnType<typeof openSessions>

export function openSessions(context: ServiceContext, accounts: Accounts) {
  const data = openDocument(context, 'sessions.json', {
    sessions: {} as Record<string, Session>,
    /** By digest. */
    tokens: {} as Record<string, Token>,
    devices: [] as Device[],
  })
  const { sessions, tokens, devices } = data.value

  const find = (token: string, kind: Token['kind']) => {
    const known = tokens[tokenDigest(token)]
    const session = known && sessions[known.session]
    if (known?.kind !== kind || known.until < Date.now() || !session || accounts.userOf(session.login) === undefined) {
      throw new HTTPException(401, { message: '登录状态已过期，请重新登录' })
    }
    return { token: known, session }
  }

  const issue = (session: string) => {
    for (const [digest, { until }] of Object.entries(tokens)) if (until < Date.now()) delete tokens[digest]
    const used = new Set(Object.values(tokens).map((token) => token.session))
    for (const id of Object.keys(sessions)) if (id !== session && !used.has(id)) delete sessions[id]
    const access_token = randomToken()
    const refresh_token = randomToken()
    tokens[tokenDigest(access_token)] = { session, kind: 'access', until: Date.now() + accessLife }
    tokens[tokenDigest(refresh_token)] = { session, kind: 'refresh', until: Date.now() + refreshLife }
    return { access_token, refresh_token }
  }

  const end = (ended: (session: Session, id: string) => boolean) => {
    for (const [id, session] of Object.entries(sessions)) if (ended(session, id)) delete sessions[id]
    for (const [digest, { session }] of Object.entries(tokens)) if (!sessions[session]) delete tokens[digest]
  }

  const routes = new Hono()

  routes.post('/api/v1/session/exchange', shortBody, async (c) => {
    const body = await bodyObject(c)
    const login = tokenDigest(textOf(body.unified_access_token))
    const userId = accounts.userOf(login)
    if (!userId) throw new HTTPException(401, { message: '登录已过期，请重新登录' })
    const deviceId = textOf(body.device_id).slice(0, 100)
    const seen = {
      platform: textOf(body.platform).slice(0, 30),
      app_version: textOf(body.app_version).slice(0, 30),
      last_active_at: new Date().toISOString(),
    }
    return c.json(
      await data.change(() => {
        const device = devices.find((known) => known.userId === userId && known.device_id === deviceId)
        if (device) Object.assign(device, seen)
        else devices.push({ userId, device_id: deviceId, ...seen })
        const here = Object.entries(sessions).filter(([, own]) => own.userId === userId && own.deviceId === deviceId)
        const closed = new Set(here.slice(0, 1 - mostPages).map(([id]) => id))
        end((_, id) => closed.has(id))
        const id = randomToken()
        sessions[id] = { userId, deviceId, login }
        return issue(id)
      }),
    )
  })

  routes.post('/api/v1/session/refresh', shortBody, async (c) => {
    const { token } = find(textOf((await bodyObject(c)).refresh_token), 'refresh')
    return c.json(
      await data.change(() => {
        token.until = Math.min(token.until, Date.now() + usedRefreshLife)
        return issue(token.session)
      }),
    )
  })

  routes.post('/api/v1/session/logout', async (c) => {
    const { token } = find(bearerToken(c), 'access')
    await data.change(() => end((_, id) => id === token.session))
    return c.json({})
  })

  return {
    routes,

    /** The session that a request belongs to. */
    async of(c: Context): Promise<Session> {
      const { session } = find(bearerToken(c), 'access')
      const device = devices.find((known) => known.userId === session.userId && known.device_id === session.deviceId)
      if (device && Date.parse(device.last_active_at) < Date.now() - 5 * minute) {
        await data.change(() => {
          device.last_active_at = new Date().toISOString()
        })
      }
      return session
    },

    /** Where a user has signed in, the latest used first. */
    devicesOf(userId: string) {
      return devices
        .filter((device) => device.userId === userId)
        .map(({ userId: _, ...device }) => device)
        .sort((a, b) => b.last_active_at.localeCompare(a.last_active_at))
    },

    forget(userId: string): Promise<void> {
      return data.change(() => {
        end((session) => session.userId === userId)
        devices.splice(0, devices.length, ...devices.filter((device) => device.userId !== userId))
      })
    },
  }
}
