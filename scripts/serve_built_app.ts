import { spawn } from 'node:child_process'
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { buildApp, serverBundle } from './build.js'

/** Serves the built app on a free port with an empty data folder, until `stop` is called. */
export async function serveBuiltApp(): Promise<{ address: string; stop(): void }> {
  buildApp()
  const dataDir = mkdtempSync(join(tmpdir(), 'tessel-'))
  const server = spawn(process.execPath, [serverBundle], {
    env: { ...process.env, PORT: '0', DATA_DIR: dataDir },
    stdio: ['ignore', 'pipe', 'inherit'],
  })
  const stop = () => {
    server.kill()
    rmSync(dataDir, { recursive: true, force: true })
  }
  // Also when a caller fails before it stops the server.
  process.once('exit', stop)
  const address = await new Promise<string>((resolve, reject) => {
    server.stdout.on('data', (text) => {
      const [found] = /http:\S+/.exec(String(text)) ?? []
      if (found) resolve(found)
    })
    server.on('exit', (code) => reject(new Error(`The local server ended with ${code}`)))
  })
  return { address, stop }
}
