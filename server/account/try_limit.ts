import { type Database, transaction } from '../database/database'
import { surroundingsOf } from '../front'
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

/**
 * Allows each visitor `most` tries of a thing within the span, and four times as many to all in the same surroundings: one
 * person can come from each network there.
 */
export function visitorLimit(database: Database, name: string, most: number, span: number) {
  const single = tryLimit(database, name, most, span)
  const together = tryLimit(database, `${name} nearby`, 4 * most, span)

  return {
    async take(visitor: string, thing = ''): Promise<boolean> {
      const surroundings = surroundingsOf(visitor)
      if (!(await single.take(`${thing} ${visitor}`))) return false
      return !surroundings || together.take(`${thing} ${surroundings}`)
    },
    async clear(visitor: string, thing = ''): Promise<void> {
      await single.clear(`${thing} ${visitor}`)
      await together.clear(`${thing} ${surroundingsOf(visitor)}`)
    },
  }
}
