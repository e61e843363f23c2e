import { AsyncLocalStorage } from 'node:async_hooks'
import { closeSync, openSync } from 'node:fs'
import { join } from 'node:path'
import {
  type Dialect,
  PostgresDialect,
  type PostgresPool,
  type PostgresPoolClient,
  SqliteDialect,
  type SqliteStatement,
} from 'kysely'
import type { Statement } from 'libsql'

/** What the two kinds of database don't have in common. */
export interface Engine {
  readonly dialect: Dialect
  /** The key of a table whose rows are numbered as they come. */
  readonly rowNumber: string
  readonly bytes: string
  /** Keeps a table in the order of its key, so that what belongs to a user lies together. */
  readonly byKey: string
}

/** Set for all that a transaction does. */
export const withinTransaction = new AsyncLocalStorage<true>()

/** A file has one connection: a query beside the transaction would wait for its end, and it for the query. */
function refuseBeside(dialect: SqliteDialect): void {
  const driver = dialect.createDriver()
  const acquire = driver.acquireConnection.bind(driver)
  driver.acquireConnection = async () => {
    if (withinTransaction.getStore()) throw new Error('within a transaction everything goes through its `trx`')
    return acquire()
  }
  dialect.createDriver = () => driver
}

/** A file in the data folder, unless there is the address of a PostgreSQL server. */
export function engineOf(address: string | undefined, dataDir: string): Engine {
  if (!address) {
    const dialect = new SqliteDialect({ database: () => openFile(fileIn(dataDir)) })
    // A migration happens as a whole or not at all, which Kysely doesn't expect of this engine.
    const adapter = Object.defineProperty(dialect.createAdapter(), 'supportsTransactionalDdl', { value: true })
    dialect.createAdapter = () => adapter
    refuseBeside(dialect)
    return { dialect, rowNumber: 'integer primary key autoincrement', bytes: 'blob', byKey: 'without rowid' }
  }
  if (!/^postgres(ql)?:\/\//.test(address)) throw new Error('DATABASE 须以 postgres:// 开头')
  return {
    dialect: new PostgresDialect({ pool: () => openPool(address) }),
    rowNumber: 'bigserial primary key',
    bytes: 'bytea',
    byKey: '',
  }
}

/** A change is confirmed when it is on the disk, and what is deleted is overwritten there. */
const settings = [
  'busy_timeout = 5000',
  'journal_mode = wal',
  'synchronous = full',
  'fullfsync = on',
  'secure_delete = on',
  'foreign_keys = on',
]

/** Preparing a statement takes longer than running it, so they are kept. */
const mostStatements = 500

export function fileIn(dataDir: string): string {
  return join(dataDir, 'database.sqlite')
}

async function openFile(path: string) {
  const { default: File } = await import('libsql')
  // Its neighbours take over who may read it.
  closeSync(openSync(path, 'a', 0o600))
  const file = new File(path)
  for (const setting of settings) file.pragma(setting)
  const statements = new Map<string, SqliteStatement>()
  return {
    close() {
      // The file is whole without its neighbours then.
      file.pragma('wal_checkpoint(truncate)')
      file.close()
    },
    get inTransaction() {
      return file.inTransaction
    },
    prepare(text: string) {
      const known = statements.get(text) ?? statementOf(file.prepare(text))
      if (statements.size >= mostStatements) statements.clear()
      statements.set(text, known)
      return known
    },
  }
}

function statementOf(statement: Statement<unknown[]>): SqliteStatement {
  return {
    reader: statement.reader,
    all: (values) => statement.all(values.map(storable)),
    run: (values) => statement.run(values.map(storable)),
    iterate: (values) => statement.iterate(values.map(storable)),
  }
}

const wideNumbers = [20, 1700] // what counts and sums come as

async function openPool(address: string): Promise<PostgresPool> {
  const { default: pg } = await import('pg')
  const getTypeParser = ((type: number, format: 'text') =>
    wideNumbers.includes(type) ? Number : pg.types.getTypeParser(type, format)) as typeof pg.types.getTypeParser
  const pool = new pg.Pool({ connectionString: address, connectionTimeoutMillis: 10_000, types: { getTypeParser } })
  // A connection that breaks is replaced. Unheard, that would end the server, whether it waits or is in use.
  pool.on('error', () => {})
  pool.on('connect', (client) => client.on('error', () => {}))
  return {
    end: () => pool.end(),
    async connect() {
      const client = await pool.connect()
      const query = (text: string, values: readonly unknown[]) => client.query(text, values.map(storable))
      return { query, release: (isBroken?: boolean) => client.release(isBroken) } as unknown as PostgresPoolClient
    },
  }
}

/** One engine refuses a text with a zero character and the other cuts it there; a boolean would end the whole process. */
function storable(value: unknown): unknown {
  if (typeof value === 'string') return value.replaceAll('\0', '')
  if (value instanceof ArrayBuffer) return new Uint8Array(value)
  return typeof value === 'boolean' ? Number(value) : value
}
