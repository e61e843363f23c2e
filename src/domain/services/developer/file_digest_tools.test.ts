import { createHash } from 'node:crypto'
import { afterEach, expect, test, vi } from 'vitest'
import { type DigestName, digestFile } from './file_digest_tools'

afterEach(() => void vi.unstubAllGlobals())

test.each<[DigestName, string]>([
  ['MD5', 'md5'],
  ['SHA-1', 'sha1'],
  ['SHA-256', 'sha256'],
])('%s of a file is that of other software, also on a page without a secure connection', async (name, nodeName) => {
  const bytes = Uint8Array.from({ length: 200_000 }, (_, at) => at * 7)
  const expected = createHash(nodeName).update(bytes).digest('hex')
  const digest = () => digestFile(new File([bytes], 'a.bin'), name, () => {})
  expect(await digest()).toBe(expected)
  vi.stubGlobal('crypto', {})
  expect(await digest()).toBe(expected)
})
