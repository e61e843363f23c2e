import { type ChildProcess, spawn } from 'node:child_process'
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { buildApp } from './build.js'
import { root } from './run.js'

interface ServedApp {
  readonly address: string
  /** Ends the server and comes back at the same address with the same data when it is called. */
  pause(): Promise<() => Promise<void>>
  stop(): void
}

/** Serves the built app on a free port with an empty data folder, until `stop` is called. */
export async function serveBuiltApp(folder = root): Promise<ServedApp> {
  buildApp()
  const dataDir = mkdtempSync(join(tmpdir(), 'tessel-'))
  let server: ChildProcess
  const stop = () => {
    server.kill()
    rmSync(dataDir, { recursive: true, force: true })
  }
  // Also when a caller fails before it stops the server.
  process.once('exit', stop)

  const start = (port: string) =>
    new Promise<string>((resolve, reject) => {
      server = spawn(process.execPath, [join(folder, 'dist-server', 'main.js')], {
        env: { ...process.env, PORT: port, DATA_DIR: dataDir, DATABASE: '' },
        stdio: ['ignore', 'pipe', 'inherit'],
      })
      server.stdout?.on('data', (text) => {
        const [found] = /http:\S+/.exec(String(text)) ?? []
        if (found) resolve(found)
      })
      server.on('exit', (code) => reject(new Error(`The local server ended with ${code}`)))
    })
  const address = await start('0')
  const pause = async () => {
    const ended = new Promise((resolve) => server.once('exit', resolve))
    server.kill()
    await ended
    return async () => void (await start(new URL(address).port))
  }
  return { address, pause, stop }
}
