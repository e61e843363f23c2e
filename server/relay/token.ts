import type { Database } from '../database/tables.ts'
import { randomToken } from '../secrets.ts'

export const relayTokenName = 'relay token'

/** The relay's token, the same for all servers and between starts, so that a page left open goes on working. */
export async function relayToken(database: Database): Promise<string> {
  const made = { name: relayTokenName, value: randomToken() }
  await database
    .insertInto('secrets')
    .values(made)
    .onConflict((found) => found.doNothing())
    .execute()
  const stored = database.selectFrom('secrets').select('value').where('name', '=', relayTokenName)
  return (await stored.executeTakeFirstOrThrow()).value
}
