import { readdir, stat } from 'node:fs/promises'
import { join } from 'node:path'
import { remove } from '../safe_files.ts'

const month = 30 * 24 * 60 * 60_000

/**
 * The files that the database has taken over stay for a while, for whoever goes back to the version before. They still
 * hold the data of people who have deleted their account since.
 */
export async function clearImported(dataDir: string): Promise<void> {
  for (const folder of [dataDir, join(dataDir, 'online')]) {
    const names = await readdir(folder).catch(() => [])
    for (const name of names.filter((name) => /\.imported(-\d+)?$/.test(name))) {
      const path = join(folder, name)
      // Renaming counts as a change of the file, though not of its content.
      const { ctimeMs } = await stat(path)
      if (ctimeMs < Date.now() - month) await remove(path)
    }
  }
}
