import { spawnSync } from 'node:child_process'
import { delimiter, join } from 'node:path'

export const root = join(import.meta.dirname, '..')

/**
 * Runs a command of the system or of an installed package and shows its output. Returns whether it succeeded.
 * @param {string} command
 * @param {readonly string[]} args
 * @param {NodeJS.ProcessEnv} settings
 */
export function run(command, args, settings = {}) {
  return start(command, args, settings, { stdio: 'inherit' }).status === 0
}

/**
 * The same, but what it prints is shown only when it fails.
 * @param {string} command
 * @param {readonly string[]} args
 * @param {NodeJS.ProcessEnv} settings
 */
export function runQuietly(command, args, settings = {}) {
  const { status, stdout, stderr } = start(command, args, settings, { encoding: 'utf8', maxBuffer: 2 ** 28 })
  if (status !== 0) console.error(`${stdout ?? ''}${stderr ?? ''}`)
  return status === 0
}

/**
 * @param {string} command
 * @param {readonly string[]} args
 * @param {NodeJS.ProcessEnv} settings
 * @param {import('node:child_process').SpawnSyncOptions} options
 */
function start(command, args, settings, options) {
  const path = `${join(root, 'node_modules', '.bin')}${delimiter}${process.env.PATH}`
  const env = { ...process.env, PATH: path, ...settings }
  const shell = process.platform === 'win32'
  return spawnSync(command, args, { cwd: root, shell, env, ...options })
}
