import { existsSync, readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { root, runQuietly } from './run.js'

export const serverBundle = join(root, 'dist-server', 'main.js')

const sources = [
  'src',
  'server',
  'public',
  'scripts',
  'index.html',
  'package.json',
  'package-lock.json',
  'tsconfig.json',
  'vite.config.ts',
  'vite.server.config.ts',
]

/** The build settings of the last build made here; without the file there were none. */
const settingsFile = join(root, 'dist-server', 'settings.json')

/**
 * When something in a file or folder changed last; a folder's own time tells of removed files.
 * @param {string} path
 * @returns {number}
 */
function changedAt(path) {
  const stats = statSync(path, { throwIfNoEntry: false })
  if (!stats) return 0
  const inside = stats.isDirectory() ? readdirSync(path).map((name) => changedAt(join(path, name))) : []
  return Math.max(stats.mtimeMs, ...inside)
}

/** Builds the app and its server, unless that was done since the last change and with the same build settings. */
export function buildApp() {
  const settings = JSON.stringify(
    Object.entries(process.env)
      .filter(([name]) => name.startsWith('VITE_'))
      .sort(),
  )
  const lastSettings = existsSync(settingsFile) ? readFileSync(settingsFile, 'utf8') : '[]'
  // The build writes this file last.
  const built = changedAt(serverBundle)
  if (settings === lastSettings && sources.every((path) => changedAt(join(root, path)) < built)) return
  console.log('正在构建，大约需要一分钟…')
  // The test runner sets another NODE_ENV, which would build React for development.
  if (!runQuietly('npm', ['run', '--silent', 'build'], { NODE_ENV: 'production' })) process.exit(1)
  writeFileSync(settingsFile, settings)
}
