import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { mkdtempSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { text } from 'node:stream/consumers'
import { expect, test } from 'vitest'

const program = `import { openDataFolder } from './server/data_folder.ts'
  console.log(await openDataFolder())
  setInterval(() => {}, 1000)`

test('a data folder belongs to one server at a time, and a killed one leaves it free', async () => {
  const dataDir = mkdtempSync(join(tmpdir(), 'tessel-'))
  const start = () =>
    spawn(process.execPath, ['--import', 'tsx', '--input-type=module', '--eval', program], {
      env: { ...process.env, DATA_DIR: dataDir },
    })
  const first = start()
  await once(first.stdout, 'data')
  const second = start()
  expect(await text(second.stderr)).toContain('另一个 Tessel 正在使用数据文件夹')
  expect(second.exitCode ?? (await once(second, 'exit'))[0]).toBe(1)

  first.kill('SIGKILL')
  const third = start()
  expect(String(await once(third.stdout, 'data'))).toContain(dataDir)
  third.kill()
})
