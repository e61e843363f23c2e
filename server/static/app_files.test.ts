import { mkdtempSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { appFiles } from './app_files'

test('a part that a file doesn’t have is refused', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'files-'))
  writeFileSync(join(folder, 'a.txt'), 'abcd')
  const ask = async (Range: string) => {
    const answer = await appFiles(folder, '').request('/a.txt', { headers: { Range } })
    return [answer.status, await answer.text()]
  }
  expect(await ask('bytes=1-2')).toEqual([206, 'bc'])
  expect(await ask('bytes=9-')).toEqual([416, ''])
  expect(await ask('bytes=3-1')).toEqual([416, ''])
})

test('a page that has not changed keeps the policy that allows its own script', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'files-'))
  writeFileSync(join(folder, 'index.html'), '<head><script>start()</script></head>')
  const files = appFiles(folder, 'token')
  const first = await files.request('/')
  const again = await files.request('/', { headers: { 'If-None-Match': first.headers.get('ETag') ?? '' } })
  const policy = first.headers.get('Content-Security-Policy')
  expect(policy).toContain("'sha256-")
  expect([again.status, again.headers.get('Content-Security-Policy')]).toEqual([304, policy])
})
