import { expect, test } from 'vitest'
import * as HashTools from './hash_tools'

// RFC 1321, FIPS 180-4, and `printf 摘要 | md5sum`
test('digests of texts', () => {
  expect(HashTools.md5('', false)).toBe('d41d8cd98f00b204e9800998ecf8427e')
  expect(HashTools.md5('摘要', true)).toBe('3AE14696F82A547CFCE841651B67342A')
  expect(HashTools.sha1('abc', false)).toBe('a9993e364706816aba3e25717850c26c9cd0d89d')
  expect(HashTools.sha256('abc', false)).toBe('ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad')
})
