import { open, rename, rm } from 'node:fs/promises'

/** A crash leaves either the old file or the new one, never half of one. */
export async function writeSafely(path: string, content: string | Uint8Array): Promise<void> {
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
