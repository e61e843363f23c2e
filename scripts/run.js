import { spawnSync } from 'node:child_process'
import { delimiter, join } from 'node:path'

export const root = join(import.meta.dirname, '..')

/**
 * Runs a command of the system or of an installed package and shows its output. Returns whether it succeeded.
 * @param {string} command
 * @param {readonly string[]} args
 */
export function run(command, ...args) {
  const path = `${join(root, 'node_modules', '.bin')}${delimiter}${process.env.PATH}`
  const shell = process.platform === 'win32'
  return (
    spawnSync(command, args, { cwd: root, stdio: 'inherit', shell, env: { ...process.env, PATH: path } }).status === 0
  )
}
