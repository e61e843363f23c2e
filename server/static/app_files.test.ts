import { mkdtempSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { appFiles } from './app_files'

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
