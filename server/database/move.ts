import { type Insertable, sql } from 'kysely'
import type { Database, Tables } from './tables.ts'

/** All tables, each behind those that it refers to. */
const tables = [
  'secrets',
  'accounts',
  'logins',
  'tries',
  'codes',
  'avatars',
  'sessions',
  'session_tokens',
  'devices',
  'cloud_states',
  'cloud_entries',
  'cloud_answers',
  'tool_counts',
  'tickets',
  'ticket_replies',
  'source_answers',
  'shared_pictures',
  'imported_files',
] as const satisfies readonly (keyof Tables)[]

/** Whose rows have numbers that the database goes on from. */
const numbered = ['sessions', 'ticket_replies', 'source_answers']

/** Copies all that a server has kept for itself to a database without users, which it will share with others. */
export async function copyAll(from: Database, to: Database): Promise<void> {
  await to.transaction().execute(async (trx) => {
    for (const table of tables.toReversed()) await trx.deleteFrom(table).execute()
    for (const table of tables) {
      // Each avatar can be a large picture.
      const most = table === 'avatars' ? 1 : 1000
      let rows: Insertable<Tables['secrets']>[] = []
      const add = async () => {
        if (rows.length > 0)
          await trx
            .insertInto(table as 'secrets')
            .values(rows)
            .execute()
        rows = []
      }
      for await (const row of from
        .selectFrom(table as 'secrets')
        .selectAll()
        .stream()) {
        rows.push(row)
        if (rows.length === most) await add()
      }
      await add()
    }
    for (const table of numbered) {
      const last = sql`(select coalesce(max(id), 0) + 1 from ${sql.table(table)})`
      await sql`select setval(pg_get_serial_sequence(${table}, 'id'), ${last}, false)`.execute(trx)
    }
  })
}
