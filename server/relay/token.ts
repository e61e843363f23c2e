import { existsSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { randomToken } from '../secrets.ts'
import { writeAside } from '../store.ts'

/** The relay's token. It stays the same between starts, so that a page left open goes on working. */
export async function relayToken(dataDir: string): Promise<string> {
  const file = join(dataDir, 'relay_token')
  const stored = existsSync(file) ? readFileSync(file, 'utf8') : ''
  // A full disk may have left nothing of it, or a part that can be guessed.
  if (stored.length === 43) return stored
  const token = randomToken()
  // On a full disk it holds until the server ends.
  await writeAside(file, token).catch(() => {})
  return token
}
