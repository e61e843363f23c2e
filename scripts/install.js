import { statSync } from 'node:fs'
import { join } from 'node:path'
import { root, run } from './run.js'

/** @param {string} file */
const changedAt = (file) => statSync(join(root, file), { throwIfNoEntry: false })?.mtimeMs ?? 0

// npm writes the first file whenever it has installed what the second one lists.
if (changedAt('node_modules/.package-lock.json') < changedAt('package-lock.json')) {
  console.log('正在安装依赖，需要几分钟…')
  if (!run('npm', ['ci', '--include=dev', '--no-audit', '--no-fund', '--loglevel=error'])) process.exit(1)
}
