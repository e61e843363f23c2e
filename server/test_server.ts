import { mkdtempSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { Hono } from 'hono'
import { createApp } from './app'
import { testDatabase } from './database/test_database'
import type { Front } from './front'
import type { SourceAddresses } from './online/sources'
import type { RelayOptions } from './relay/relay'

interface Request {
  readonly body?: unknown
  readonly token?: string
  readonly key?: string
}

/**
 * The services as tests use them: no port, a data folder of their own, what was printed, and only the named sources. Two
 * servers of one data folder also share its database.
 */
export function testServer(
  dataDir = mkdtempSync(join(tmpdir(), 'tessel-')),
  sources: SourceAddresses = {},
  isAllowed?: RelayOptions['isAllowed'],
  front?: Front,
) {
  const printed: string[] = []
  const print = (line: string) => printed.push(line)
  const { database, prepare } = testDatabase(dataDir)
  const ready = prepare(print)
  const app = new Hono()
  app.use(async (_, next) => ready.then(next))
  const relay = { token: '', isAllowed }
  app.route('/', createApp({ dataDir, database, print, relay, testSwitches: true, sources, front }))

  const call = async (method: string, path: string, { body, token, key }: Request = {}) => {
    const headers = {
      ...(token && { Authorization: `Bearer ${token}` }),
      ...(key && { 'Idempotency-Key': key }),
    }
    const reply = await app.request(path, {
      method,
      headers,
      body: body === undefined ? undefined : JSON.stringify(body),
    })
    return { status: reply.status, ...(await reply.json()) }
  }

  const account = (path: string, body: unknown, token?: string) => call('POST', `/api/${path}`, { body, token })

  return {
    app,
    dataDir,
    database,
    printed,
    call,
    account,
    list: async (path: string, token?: string) =>
      (await app.request(path, { headers: token ? { Authorization: `Bearer ${token}` } : {} })).json(),
    logIn: (username: string, password: string) =>
      account('auth/login', { method: 'username', data: { username, password } }),
    register: async (username: string, password = '一二三四五六') =>
      (await account('auth/register', { method: 'username', data: { username, password } })).data,
    /** Opens a gateway session of a device. */
    connect: async (unified_access_token: string, device_id = 'phone') =>
      call('POST', '/api/v1/session/exchange', {
        body: { unified_access_token, device_id, platform: 'android', app_version: '1.1.6' },
      }),
    /** The verification code printed last. */
    code: () => /验证码 (\d{6})/.exec(printed.at(-1) ?? '')?.[1] ?? '',
  }
}
