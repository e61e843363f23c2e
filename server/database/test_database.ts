import { mkdtempSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { basename, join } from 'node:path'
import { sql } from 'kysely'
import { afterAll } from 'vitest'
import { connect } from './database'

type Connection = ReturnType<typeof connect>

const opened = new Map<string, Connection>()
const preparing: Promise<void>[] = []
const ends: (() => Promise<unknown>)[] = []

afterAll(async () => {
  await Promise.all(preparing)
  await Promise.all(ends.map((end) => end()))
})

/** The database of a data folder: a file in it, or a new one on the server that DATABASE names. */
export function testDatabase(dataDir: string): Connection {
  const { DATABASE: server } = process.env
  const { database, prepare } = opened.get(dataDir) ?? (server ? onServer(server, dataDir) : inFile(dataDir))
  opened.set(dataDir, { database, prepare })
  return {
    database,
    prepare(print) {
      const ready = prepare(print)
      preparing.push(ready)
      return ready
    },
  }
}

function inFile(dataDir: string): Connection {
  const made = connect(dataDir, '')
  ends.push(() => made.database.destroy())
  return made
}

function onServer(server: string, dataDir: string): Connection {
  const name = basename(dataDir)
  const address = new URL(server)
  address.pathname = name
  const { database, prepare } = connect(dataDir, address.href)
  const making = run(server, `create database "${name}"`)
  ends.push(async () => {
    await database.destroy()
    await run(server, `drop database "${name}" with (force)`)
  })
  return { database, prepare: (print) => making.then(() => prepare(print)) }
}

async function run(server: string, statement: string): Promise<void> {
  const { database } = connect('', server)
  await sql.raw(statement).execute(database)
  await database.destroy()
}

/** What a service is given, with a database that answers when it is `ready`. */
export function testContext() {
  const dataDir = mkdtempSync(join(tmpdir(), 'tessel-'))
  const print = () => {}
  const { database, prepare } = testDatabase(dataDir)
  return { dataDir, database, print, ready: prepare(print) }
}
