import { randomBytes } from 'node:crypto'
import { existsSync, readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'

/** The relay's token. It stays the same between starts, so that a page left open goes on working. */
export function relayToken(dataDir: string): string {
  const file = join(dataDir, 'relay_token')
  if (!existsSync(file)) writeFileSync(file, randomBytes(32).toString('base64url'), { mode: 0o600 })
  return readFileSync(file, 'utf8')
}
