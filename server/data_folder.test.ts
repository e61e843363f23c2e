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

const start = (dataDir: string) =>
  spawn(process.execPath, ['--import', 'tsx', '--input-type=module', '--eval', program], {
    env: { ...process.env, DATA_DIR: dataDir },
  })

test('a data folder that can’t be written is refused in a sentence', async () => {
  const { stderr } = start(join(process.execPath, 'data'))
  expect(await text(stderr)).toMatch(/^无法写入 .*。请.*。\n$/)
})

test('a data folder belongs to one server at a time, and a killed one leaves it free', async () => {
  const dataDir = mkdtempSync(join(tmpdir(), 'tessel-'))
  const first = start(dataDir)
  await once(first.stdout, 'data')
  const second = start(dataDir)
  expect(await text(second.stderr)).toContain('另一个 Tessel 正在使用数据文件夹')
  expect(second.exitCode ?? (await once(second, 'exit'))[0]).toBe(1)

  first.kill('SIGKILL')
  const third = start(dataDir)
  expect(String(await once(third.stdout, 'data'))).toContain(dataDir)
  third.kill()
})
