import { createHash } from 'node:crypto'
import { afterEach, expect, test, vi } from 'vitest'
import { compareDigest, type DigestName, digestFile } from './file_digest_tools'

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

test('a digest is found among those of other algorithms and files, whose line breaks the field drops', () => {
  const [own, other, md5] = ['1a'.repeat(32), '2b'.repeat(32), '3c'.repeat(16)]
  const compare = (expected: string) => compareDigest(own, expected)
  expect(compare(`MD5: ${md5} SHA256: ${own.toUpperCase()}`)).toEqual({ matched: true, isKnown: true })
  expect(compare(`${other}  a.iso${own}  b.iso`)).toEqual({ matched: true, isKnown: true })
  expect(compare(`MD5: ${md5} SHA256: ${other}`)).toEqual({ matched: false, isKnown: true })
  expect(compare(`MD5: ${md5}`)).toEqual({ matched: false, isKnown: true, other: 'MD5' })
})
