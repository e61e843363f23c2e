import { createHash } from 'node:crypto'
import { expect, test } from 'vitest'
import { toHex } from './bytes'
import { Digest, type DigestName } from './digests'

test.each<[DigestName, string]>([
  ['MD5', 'md5'],
  ['SHA-1', 'sha1'],
  ['SHA-256', 'sha256'],
])('%s is that of other software, however the data is cut', (name, nodeName) => {
  const data = Uint8Array.from({ length: 200 }, (_, at) => at * 7)
  for (let length = 0; length <= data.length; length++) {
    const whole = data.subarray(0, length)
    const expected = createHash(nodeName).update(whole).digest('hex')
    const cut = length % 71
    const digest = new Digest(name).update(whole.subarray(0, cut)).update(whole.subarray(cut))
    expect(toHex(digest.finish()), `${length} bytes`).toBe(expected)
  }
})
