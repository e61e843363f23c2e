import { createHash } from 'node:crypto'
import { existsSync, readdirSync, readFileSync, renameSync, statSync } from 'node:fs'
import { join } from 'node:path'
import { importAccounts, importAnswers, importRelayToken, importToolUses, type OldFolder } from './old_documents.ts'
import type { Database } from './tables.ts'

interface Import {
  /** The first decides: without it the others stay where they are. */
  readonly files: readonly [string, ...string[]]
  readonly run: (trx: Database, folder: OldFolder, name: string) => Promise<void>
}

const imports: readonly Import[] = [
  {
    files: ['accounts.json', 'sessions.json', 'cloud.json', 'feedback.json', 'avatars'],
    run: importAccounts,
  },
  { files: ['tool_uses.json'], run: importToolUses },
  { files: ['relay_token'], run: importRelayToken },
]

/**
 * Takes the old files over in one transaction, and then sets them aside. A server that is killed in between finds them
 * again, and knows that it has them.
 */
export async function importOldFiles(
  database: Database,
  dataDir: string,
  print: (line: string) => void,
): Promise<void> {
  const path = (...names: readonly string[]) => join(dataDir, ...names)
  const isThere = (name: string) => existsSync(path(name))
  const setAside = (name: string, as: string) => {
    const aside = isThere(`${name}.${as}`) ? `${name}.${as}-${Date.now()}` : `${name}.${as}`
    renameSync(path(name), path(aside))
    return aside
  }
  const folder: OldFolder = {
    print,
    file: (...names) => readFileSync(path(...names)),
    size: (...names) => statSync(path(...names)).size,
    list: (name) => (isThere(name) ? readdirSync(path(name)) : []),
    read(name) {
      if (!isThere(name)) return undefined
      const text = readFileSync(path(name), 'utf8')
      try {
        return JSON.parse(text)
      } catch {
        print(`数据文件 ${name} 无法读取，已另存为 ${setAside(name, 'unreadable')}`)
        return undefined
      }
    },
  }

  const answers = folder.list('online').filter((name) => name.endsWith('.json'))
  const found = [
    ...imports,
    ...answers.map((name): Import => ({ files: [`online/${name}`], run: importAnswers })),
  ].filter(({ files: [first] }) => isThere(first))
  if (found.length === 0) return

  print('正在把原有的数据存入数据库…')
  await database.transaction().execute(async (trx) => {
    for (const { files, run } of found) {
      if (await isNew(trx, folder.file(files[0]))) await run(trx, folder, files[0])
    }
  })
  for (const { files } of found) {
    // The first goes last, so that a later start finds what an earlier one left.
    const left = isThere(files[0]) ? [...files].reverse().filter(isThere) : []
    for (const name of left) setAside(name, 'imported')
  }
}

async function isNew(trx: Database, content: Uint8Array): Promise<boolean> {
  const digest = createHash('sha256').update(content).digest('hex')
  const marking = trx.insertInto('imported_files').values({ digest })
  const { numInsertedOrUpdatedRows } = await marking.onConflict((known) => known.doNothing()).executeTakeFirstOrThrow()
  return numInsertedOrUpdatedRows === 1n
}
