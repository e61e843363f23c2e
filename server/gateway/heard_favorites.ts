import type { Database } from '../database/database'
import type { Session } from './sessions'

/**
 * The favourites as the page of a session last heard of them; undefined before it asked. A page sends its whole set; only
 * where it differs from what the page had heard did the user decide, so that a page never undoes what another device just
 * added. Other requests of the page wait until the transaction ends.
 */
export async function heardBy({ id }: Session, trx: Database): Promise<ReadonlySet<string> | undefined> {
  // An update that changes nothing holds the row.
  const holding = trx.updateTable('sessions').set((column) => ({ heard: column.ref('heard') }))
  const session = await holding.where('id', '=', id).returning('heard').executeTakeFirst()
  return session?.heard ? new Set(JSON.parse(session.heard) as string[]) : undefined
}

interface Favorite {
  readonly tool_id: string
  readonly active: boolean
}

/** Notes that the page also knows of these. */
export async function hear(
  { id }: Session,
  trx: Database,
  heard: ReadonlySet<string>,
  news: readonly Favorite[],
): Promise<void> {
  const all = new Set(heard)
  for (const { tool_id, active } of news) {
    if (active) all.add(tool_id)
    else all.delete(tool_id)
  }
  await trx
    .updateTable('sessions')
    .set({ heard: JSON.stringify([...all]) })
    .where('id', '=', id)
    .execute()
}
