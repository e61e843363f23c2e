import type { Selectable } from 'kysely'
import type { ServiceContext } from '../context'
import { type Database, transaction } from '../database/database'
import type { Tables } from '../database/tables'
import { type CloudState, type ToolDomain, toolDomains } from './cloud_state'
import { addToCounts, countsOf } from './tool_counts'

const mostAnswers = 500

type Edit<R> = (state: CloudState, trx: Database) => R | Promise<R>

export interface CloudStates {
  /** Alters a user's state. A second change waits, also at another server, so that each gets a place of its own. */
  change<R>(userId: string, edit: Edit<R>): Promise<R>
  /** Runs a write once for each key; a repeat changes nothing and is answered as the first time. */
  once(userId: string, key: string, write: Edit<void>): Promise<{ readonly cursor: number }>
  /** What the rankings count of a user who goes. */
  forget(userId: string, trx: Database): Promise<void>
}

export function openCloudStates({ database }: ServiceContext): CloudStates {
  const change = <R>(userId: string, edit: Edit<R>): Promise<R> =>
    transaction(database, async (trx) => {
      const former = await heldState(trx, userId)
      const state = { ...former }
      const result = await edit(state, trx)
      await save(trx, userId, former, state)
      return result
    })

  return {
    change,

    once: (userId, key, write) =>
      change(userId, async (state, trx) => {
        const answers = trx.selectFrom('cloud_answers').select('cursor').where('user_id', '=', userId)
        const known = key ? await answers.where('key', '=', key).executeTakeFirst() : undefined
        if (known) return known
        await write(state, trx)
        const { cursor } = state
        if (key) await keepAnswer(trx, userId, ++state.writes, { key, cursor })
        return { cursor }
      }),

    async forget(userId, trx) {
      await addToCounts(trx, countsOf(await heldState(trx, userId), -1))
    },
  }
}

/** A user's state; with a cursor, only the entries behind it. */
export async function stateOf(database: Database, userId: string, since = 0): Promise<CloudState> {
  // The cursor first: what is added in between comes once more the next time, and is never left out.
  const row = await database.selectFrom('cloud_states').selectAll().where('user_id', '=', userId).executeTakeFirst()
  return row ? withEntries(database, row, since) : emptyState
}

/** The same for whoever changes it: everybody else waits until the transaction ends. */
async function heldState(trx: Database, user_id: string): Promise<CloudState> {
  const row = await trx
    .insertInto('cloud_states')
    .values({ user_id })
    // An update that changes nothing holds the row.
    .onConflict((found) => found.column('user_id').doUpdateSet({ user_id }))
    .returningAll()
    .executeTakeFirstOrThrow()
  return withEntries(trx, row, 0)
}

const emptyState: CloudState = {
  cursor: 0,
  settings: { values: {}, version: 0, at: 0 },
  favorites: [],
  recent_tools: [],
  ratings: [],
  recentToolsClearedAt: 0,
  writes: 0,
}

async function withEntries(
  database: Database,
  { user_id, ...row }: Selectable<Tables['cloud_states']>,
  since: number,
): Promise<CloudState> {
  const entries = await database
    .selectFrom('cloud_entries')
    .select(['domain', 'tool_id', 'active', 'rating', 'rated_at', 'at'])
    .where('user_id', '=', user_id)
    .where('at', '>', since)
    .orderBy('at', 'desc')
    .execute()
  const of = (wanted: ToolDomain) =>
    entries.flatMap(({ domain, tool_id, active, rating, rated_at, at }) =>
      domain === wanted ? { tool_id, active: active === 1, ...(domain === 'ratings' && { rating, rated_at }), at } : [],
    )
  return {
    cursor: row.cursor,
    settings: { values: JSON.parse(row.settings), version: row.settings_version, at: row.settings_at },
    favorites: of('favorites'),
    recent_tools: of('recent_tools'),
    ratings: of('ratings'),
    recentToolsClearedAt: row.recent_tools_cleared_at,
    writes: row.writes,
  }
}

/** Stores what stands behind the former cursor. */
async function save(trx: Database, user_id: string, former: CloudState, state: CloudState): Promise<void> {
  if (state.cursor === former.cursor && state.writes === former.writes) return
  const { cursor, settings, recentToolsClearedAt, writes } = state
  await trx
    .updateTable('cloud_states')
    .set({
      cursor,
      settings: JSON.stringify(settings.values),
      settings_version: settings.version,
      settings_at: settings.at,
      recent_tools_cleared_at: recentToolsClearedAt,
      writes,
    })
    .where('user_id', '=', user_id)
    .execute()
  if (recentToolsClearedAt > former.cursor) {
    await trx.deleteFrom('cloud_entries').where('user_id', '=', user_id).where('domain', '=', 'recent_tools').execute()
  }
  const changed = toolDomains.flatMap((domain) => rowsOf(user_id, domain, state, former.cursor))
  if (changed.length > 0) {
    await trx
      .insertInto('cloud_entries')
      .values(changed)
      .onConflict((found) =>
        found.columns(['user_id', 'domain', 'tool_id']).doUpdateSet((column) => ({
          active: column.ref('excluded.active'),
          rating: column.ref('excluded.rating'),
          rated_at: column.ref('excluded.rated_at'),
          at: column.ref('excluded.at'),
        })),
      )
      .execute()
  }
  await addToCounts(trx, [...countsOf(state, 1), ...countsOf(former, -1)])
}

function rowsOf(user_id: string, domain: ToolDomain, state: CloudState, since: number) {
  return state[domain]
    .filter(({ at }) => at > since)
    .map(({ active, rating = null, rated_at = 0, ...entry }) => ({
      ...entry,
      user_id,
      domain,
      active: Number(active),
      rating,
      rated_at,
    }))
}

/** The latest answers stay: each takes the place of the one so many writes before it. */
async function keepAnswer(
  trx: Database,
  user_id: string,
  write: number,
  answer: { readonly key: string; readonly cursor: number },
): Promise<void> {
  const row = { user_id, place: write % mostAnswers, ...answer }
  const adding = trx.insertInto('cloud_answers').values(row)
  await adding.onConflict((found) => found.columns(['user_id', 'place']).doUpdateSet(answer)).execute()
}
