import { existsSync } from 'node:fs'
import { rename } from 'node:fs/promises'
import { setTimeout as pause } from 'node:timers/promises'
import { Kysely, Migrator } from 'kysely'
import { relayToken } from '../relay/token.ts'
import { clearImported } from './clear_imported.ts'
import { engineOf, fileIn, withinTransaction } from './engines.ts'
import { migrations } from './migrations.ts'
import { copyAll } from './move.ts'
import { importOldFiles } from './old_files.ts'
import type { Database, Tables } from './tables.ts'

export type { Database } from './tables.ts'

/** The database that DATABASE names, or a file in the data folder. Nothing may ask it before `prepare` has ended. */
export function connect(dataDir: string, address = process.env.DATABASE) {
  const engine = engineOf(address, dataDir)
  const database: Database = new Kysely<Tables>({ dialect: engine.dialect })
  const prepare = async (print: (line: string) => void) => {
    const provider = { getMigrations: async () => migrations(engine) }
    const { error } = await new Migrator({ db: database, provider }).migrateToLatest()
    if (isOfNewer(error)) throw new Error('数据是更新的版本保存的，内容完好。请用那个版本或更新的版本启动。')
    if (error) throw error
    if (address) await takeOwnFile(database, dataDir, print)
    await importOldFiles(database, dataDir, print)
    await clearImported(dataDir)
  }
  return { database, prepare }
}

/** The database has been through a change that this version doesn't know. */
function isOfNewer(error: unknown): boolean {
  return error instanceof Error && /executed migration .* is missing/.test(error.message)
}

/** A server that had its users to itself brings them along when it begins to share a database. */
async function takeOwnFile(database: Database, dataDir: string, print: (line: string) => void): Promise<void> {
  const path = fileIn(dataDir)
  if (!existsSync(path)) return
  const own = connect(dataDir, '')
  await own.prepare(print)
  const token = await relayToken(own.database)
  if (!(await database.selectFrom('accounts').select('id').limit(1).executeTakeFirst())) {
    print('正在把原有的数据存入 DATABASE…')
    await copyAll(own.database, database)
  }
  await own.database.destroy()
  // The token tells whose users are there: an earlier start may have been cut off behind the copying.
  if ((await relayToken(database)) !== token) print(`DATABASE 里已有其他用户，${path} 的数据没有存入`)
  // Where an open file can't be renamed, the next start does it.
  else await rename(path, `${path}.imported`).catch(() => {})
}

export async function openDatabase(dataDir: string, print: (line: string) => void): Promise<Database> {
  const { database, prepare } = connect(dataDir)
  await prepare(print)
  return database
}

/** What a database answers to the loser when two transactions get in each other's way. */
const collisions = ['40001', '40P01']
const mostTries = 10

/** All that `run` changes, or nothing. It may run several times. */
export async function transaction<R>(database: Database, run: (trx: Database) => Promise<R>): Promise<R> {
  for (let tries = 1; ; tries++) {
    try {
      return await database.transaction().execute((trx) => withinTransaction.run(true, run, trx))
    } catch (error) {
      if (tries === mostTries || !collisions.includes(codeOf(error))) throw error
      await pause(Math.random() * 20 * tries)
    }
  }
}

/** Whether a change was refused because somebody else has what may be there only once. */
export function isTaken(error: unknown): boolean {
  return ['23505', 'SQLITE_CONSTRAINT_UNIQUE', 'SQLITE_CONSTRAINT_PRIMARYKEY'].includes(codeOf(error))
}

function codeOf(error: unknown): string {
  return String((error as { code?: unknown }).code)
}
