import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { root, run } from './run.js'

/** @typedef {{ readonly version?: string, readonly optional?: boolean }} Package */

/** @param {string} file @returns {Readonly<Record<string, Package>>} what a lock file lists, by folder */
function packagesIn(file) {
  try {
    return JSON.parse(readFileSync(join(root, file), 'utf8')).packages
  } catch {
    return {}
  }
}

// npm lists what it has installed in the first file. Optional packages are left out where they are for other machines.
const installed = packagesIn('node_modules/.package-lock.json')
const isMissing = Object.entries(packagesIn('package-lock.json')).some(
  ([folder, { version, optional }]) =>
    folder !== '' && installed[folder]?.version !== version && !(optional && !installed[folder]),
)
if (isMissing) {
  console.log('正在安装依赖，需要几分钟…')
  if (!run('npm', ['ci', '--include=dev', '--no-audit', '--no-fund', '--loglevel=error'])) process.exit(1)
}
