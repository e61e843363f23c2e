import { existsSync, mkdirSync, readFileSync, renameSync } from 'node:fs'
import { open, rename, rm } from 'node:fs/promises'
import { dirname, join } from 'node:path'
import type { ServiceContext } from './context'

/** One JSON document in the data folder, held in memory. */
interface StoredDocument<T> {
  /** Read freely; alter it only inside `change`. */
  readonly value: T
  /**
   * Alters the document at once and resolves when the alteration is on the disk: answer a request only then.
   * The edit checks its input before it alters anything, because what it altered stays.
   */
  change<R>(edit: (value: T) => R): Promise<R>
}

export function openDocument<T extends object>(context: ServiceContext, name: string, empty: T): StoredDocument<T> {
  const path = join(context.dataDir, name)
  mkdirSync(dirname(path), { recursive: true })
  const value = read(context, path, empty)
  let writing: Promise<void> = Promise.resolve()
  let waiting: Promise<void> | undefined

  // One write at a time. A write that has not started yet also covers every change made until it starts.
  const save = () => {
    waiting ??= writing
      .catch(() => {})
      .then(() => {
        waiting = undefined
        writing = writeAside(path, JSON.stringify(value))
        return writing
      })
    return waiting
  }

  return {
    value,
    async change(edit) {
      const result = edit(value)
      await save()
      return result
    },
  }
}

function read<T extends object>(context: ServiceContext, path: string, empty: T): T {
  if (!existsSync(path)) return empty
  try {
    return { ...empty, ...JSON.parse(readFileSync(path, 'utf8')) }
  } catch {
    const aside = `${path}.unreadable-${Date.now()}`
    renameSync(path, aside)
    context.print(`数据文件无法读取，已另存为 ${aside}，从空白数据开始`)
    return empty
  }
}

/** A crash leaves either the old file or the new one, never half of one. */
export async function writeAside(path: string, content: string | Uint8Array): Promise<void> {
  const aside = `${path}.new`
  const file = await open(aside, 'w', 0o600)
  try {
    await file.writeFile(content)
    await file.sync()
  } finally {
    await file.close()
  }
  await rename(aside, path)
}

/** Removes a file, or a folder with what is in it. Whoever puts them there looks at the next start for what couldn't be removed. */
export async function remove(path: string): Promise<void> {
  await rm(path, { recursive: true, force: true }).catch(() => {})
}
