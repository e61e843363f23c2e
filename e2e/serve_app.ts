import { spawn } from 'node:child_process'
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { TestProject } from 'vitest/node'
import { buildApp, serverBundle } from '../scripts/build.js'

declare module 'vitest' {
  interface ProvidedContext {
    /** Where the local server serves the built app. */
    address: string
  }
}

/** Serves the built app for all journeys, on a free port and with an empty data folder. */
export default async function serveApp(project: TestProject) {
  buildApp()
  const dataDir = mkdtempSync(join(tmpdir(), 'tessel-'))
  const server = spawn(process.execPath, [serverBundle], {
    env: { ...process.env, PORT: '0', DATA_DIR: dataDir },
    stdio: ['ignore', 'pipe', 'inherit'],
  })
  const address = await new Promise<string>((resolve, reject) => {
    server.stdout.on('data', (text) => {
      const [found] = /http:\S+/.exec(text) ?? []
      if (found) resolve(found)
    })
    server.on('exit', (code) => reject(new Error(`The local server ended with ${code}`)))
  })
  project.provide('address', address)
  return () => {
    server.kill()
    rmSync(dataDir, { recursive: true, force: true })
  }
}
