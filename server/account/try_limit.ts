import { type Database, transaction } from '../database/database'
import { tokenDigest } from '../secrets'

interface TryLimit {
  /** Counts one try; false when none is left. */
  take(key: string): Promise<boolean>
  clear(key: string): Promise<void>
}

/** Allows `most` tries within any `span` milliseconds for each key of the limit `name`, at all servers together. */
export function tryLimit(database: Database, name: string, most: number, span: number): TryLimit {
  // Names and addresses of people stay out of the table.
  const keyOf = (key: string) => tokenDigest(`${name} ${key}`)

  return {
    take(given) {
      const key = keyOf(given)
      const now = Date.now()
      return transaction(database, async (trx) => {
        await trx.deleteFrom('tries').where('until', '<=', now).execute()
        // Writing first holds the row, so that no try slips past while another is counted.
        const { times } = await trx
          .insertInto('tries')
          .values({ key, times: '[]', until: now + span })
          .onConflict((found) => found.column('key').doUpdateSet({ until: now + span }))
          .returning('times')
          .executeTakeFirstOrThrow()
        const recent = (JSON.parse(times) as number[]).filter((time) => time > now - span)
        if (recent.length >= most) return false
        await trx
          .updateTable('tries')
          .set({ times: JSON.stringify([...recent, now]) })
          .where('key', '=', key)
          .execute()
        return true
      })
    },
    async clear(key) {
      await database.deleteFrom('tries').where('key', '=', keyOf(key)).execute()
    },
  }
}
