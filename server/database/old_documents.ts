import { basename } from 'node:path'
import type { Insertable } from 'kysely'
import { addToCounts, countsOf } from '../gateway/tool_counts.ts'
import { relayTokenName } from '../relay/token.ts'
import { tokenDigest } from '../secrets.ts'
import type { Database, Tables } from './tables.ts'

/** The data folder as it was before there was a database. */
export interface OldFolder {
  /** A JSON document; undefined when there is none. One that can't be read is set aside. */
  read<T>(name: string): T | undefined
  file(...names: readonly string[]): Buffer<ArrayBuffer>
  size(...names: readonly string[]): number
  /** The names in a folder, none when it isn't there. */
  list(name: string): readonly string[]
  readonly print: (line: string) => void
}

interface OldAccounts {
  readonly accounts: readonly (Partial<Tables['accounts']> & { readonly id: string })[]
  readonly logins?: Readonly<Record<string, { readonly userId: string; readonly usedAt: number }>>
}

interface OldSessions {
  readonly sessions: Readonly<Record<string, { userId: string; deviceId: string; login: string }>>
  readonly tokens: Readonly<Record<string, { session: string; kind: 'access' | 'refresh'; until: number }>>
  readonly devices: readonly (Omit<Tables['devices'], 'user_id' | 'last_active_at'> & {
    readonly userId: string
    readonly last_active_at: string
  })[]
}

interface OldEntry {
  readonly tool_id: string
  readonly active: boolean
  readonly rating?: number | null
  readonly at: number
}
const domains = ['favorites', 'recent_tools', 'ratings'] as const
interface OldState extends Readonly<Record<(typeof domains)[number], readonly OldEntry[]>> {
  readonly cursor: number
  readonly settings: { readonly values: object; readonly version: number; readonly at: number }
  readonly recentToolsClearedAt: number
  readonly answered: readonly { readonly key: string; readonly cursor: number }[]
}

interface OldTicket extends Omit<Tables['tickets'], 'user_id'> {
  readonly userId: string
  readonly replies: readonly Omit<Insertable<Tables['ticket_replies']>, 'ticket_id'>[]
}

type IsKnown = (of: { readonly userId: string }) => boolean

/** As long as a session can be renewed. */
const month = 30 * 24 * 60 * 60_000
const mostAnswers = 500

/** Accounts with all that belongs to them. What a deleted account left behind stays behind. */
export async function importAccounts(trx: Database, folder: OldFolder): Promise<void> {
  const { accounts = [], logins = {} } = folder.read<OldAccounts>('accounts.json') ?? {}
  const known = new Set<string>()
  for (const { id, username, nickname, phone, email, avatar, password } of accounts) {
    const row = { id, username, name_key: username?.toLowerCase(), nickname, phone, email, avatar, password }
    const adding = trx.insertInto('accounts').values(row)
    const { numInsertedOrUpdatedRows: added } = await adding
      .onConflict((found) => found.doNothing())
      .executeTakeFirstOrThrow()
    if (added) known.add(id)
    else folder.print(`账号 ${id} 的名称、手机号或邮箱已有人使用，它的数据留在 accounts.json.imported，30 天后删除`)
  }
  const isKnown: IsKnown = ({ userId }) => known.has(userId)

  const goodLogins = Object.entries(logins).filter(([, login]) => isKnown(login))
  await add(trx, 'logins', goodLogins, ([digest, { userId, usedAt }]) => ({ digest, user_id: userId, used_at: usedAt }))
  await importSessions(
    trx,
    folder.read<OldSessions>('sessions.json'),
    isKnown,
    new Set(goodLogins.map(([login]) => login)),
  )
  const { users = {} } = folder.read<{ users: Readonly<Record<string, OldState>> }>('cloud.json') ?? {}
  await importStates(
    trx,
    Object.entries(users).filter(([userId]) => known.has(userId)),
  )
  await importTickets(trx, (folder.read<{ tickets: OldTicket[] }>('feedback.json')?.tickets ?? []).filter(isKnown))
  await importPictures(trx, folder, accounts, isKnown)
}

async function importSessions(
  trx: Database,
  { sessions = {}, tokens = {}, devices = [] }: Partial<OldSessions> = {},
  isKnown: IsKnown,
  logins: ReadonlySet<string>,
): Promise<void> {
  await add(trx, 'devices', devices.filter(isKnown), ({ userId, last_active_at, ...device }) => {
    return { user_id: userId, ...device, last_active_at: Date.parse(last_active_at) }
  })
  const ids = new Map<string, number>()
  for (const [name, { userId, deviceId, login }] of Object.entries(sessions)) {
    if (!isKnown({ userId }) || !logins.has(login)) continue
    const session = { user_id: userId, device_id: deviceId, login, until: Date.now() + month }
    const adding = trx.insertInto('sessions').values(session).returning('id')
    ids.set(name, (await adding.executeTakeFirstOrThrow()).id)
  }
  const good = Object.entries(tokens).flatMap(([digest, { session, ...token }]) => {
    const session_id = ids.get(session)
    return session_id ? { digest, session_id, ...token } : []
  })
  await add(trx, 'session_tokens', good, (token) => token)
}

async function importStates(trx: Database, states: readonly (readonly [string, OldState])[]): Promise<void> {
  for (const some of parts(states, 100)) {
    await add(trx, 'cloud_states', some, ([user_id, { cursor, settings, recentToolsClearedAt, answered }]) => ({
      user_id,
      cursor,
      settings: JSON.stringify(settings.values),
      settings_version: settings.version,
      settings_at: settings.at,
      recent_tools_cleared_at: recentToolsClearedAt,
      writes: answered.length,
    }))
    const entries = some.flatMap(([user_id, state]) =>
      domains.flatMap((domain) => state[domain].map((entry) => ({ user_id, domain, ...entry }))),
    )
    await add(trx, 'cloud_entries', entries, ({ active, ...entry }) => ({ active: Number(active), ...entry }))
    const answers = some.flatMap(([user_id, { answered }]) =>
      answered.map((answer, at) => ({ user_id, place: (at + 1) % mostAnswers, ...answer })),
    )
    await add(trx, 'cloud_answers', answers, (answer) => answer)
    await addToCounts(
      trx,
      some.flatMap(([, state]) => countsOf(state, 1)),
    )
  }
}

async function importTickets(trx: Database, tickets: readonly OldTicket[]): Promise<void> {
  await add(trx, 'tickets', tickets, ({ userId, replies: _, ...ticket }) => ({ user_id: userId, ...ticket }))
  const replies = tickets.flatMap(({ id, replies }) => replies.map((reply) => ({ ticket_id: id, ...reply })))
  await add(trx, 'ticket_replies', replies, (reply) => reply)
}

/** Avatars move into the database. Shared pictures stay in their folders; the name of each begins with its end. */
async function importPictures(
  trx: Database,
  folder: OldFolder,
  accounts: OldAccounts['accounts'],
  isKnown: IsKnown,
): Promise<void> {
  const files = new Set(folder.list('avatars'))
  for (const { id, avatar } of accounts) {
    const name = avatar?.slice(avatar.lastIndexOf('/') + 1) ?? ''
    if (!isKnown({ userId: id }) || !files.has(name)) continue
    await add(trx, 'avatars', [name], () => ({ name, user_id: id, bytes: folder.file('avatars', name) }))
  }
  const shared = folder.list('picture_links').filter((userId) => isKnown({ userId }))
  const pictures = shared.flatMap((user_id) =>
    folder.list(`picture_links/${user_id}`).map((file) => {
      const [until, ...name] = file.split('.')
      return { name: name.join('.'), user_id, size: folder.size('picture_links', user_id, file), until: Number(until) }
    }),
  )
  await add(trx, 'shared_pictures', pictures, (picture) => picture)
}

export async function importToolUses(trx: Database, folder: OldFolder, name: string): Promise<void> {
  const { opened = {} } = folder.read<{ opened: Readonly<Record<string, number>> }>(name) ?? {}
  await addToCounts(
    trx,
    Object.entries(opened).map(([tool_id, opened]) => ({ tool_id, opened })),
  )
}

/** What a source answered last, in a file that has the source's name. */
export async function importAnswers(trx: Database, folder: OldFolder, file: string): Promise<void> {
  const answers = folder.read<Readonly<Record<string, { text: string; at: number; path?: string }>>>(file) ?? {}
  const source = basename(file, '.json').toUpperCase()
  await add(trx, 'source_answers', Object.entries(answers), ([name, answer]) => {
    return { source, question: tokenDigest(name), ...answer }
  })
}

export async function importRelayToken(trx: Database, folder: OldFolder, file: string): Promise<void> {
  const value = folder.file(file).toString()
  // A full disk may have left nothing of it, or a part that can be guessed.
  if (value.length === 43) await add(trx, 'secrets', [value], () => ({ name: relayTokenName, value }))
}

/** Adds a row for each thing, many at a time. What is there already stays. */
async function add<Name extends keyof Tables, T>(
  trx: Database,
  table: Name,
  things: readonly T[],
  rowOf: (thing: T) => Insertable<Tables[Name]>,
): Promise<void> {
  for (const some of parts(things, 1000)) {
    const adding = trx.insertInto(table as 'secrets').values(some.map(rowOf) as Insertable<Tables['secrets']>[])
    await adding.onConflict((known) => known.doNothing()).execute()
  }
}

function parts<T>(all: readonly T[], size: number): (readonly T[])[] {
  return Array.from({ length: Math.ceil(all.length / size) }, (_, part) => all.slice(part * size, (part + 1) * size))
}
