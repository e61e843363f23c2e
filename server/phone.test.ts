import { X509Certificate } from 'node:crypto'
import { mkdtempSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { certificateFor } from './phone'

test('a certificate is kept between starts, but not one that a full disk cut off', async () => {
  const dataDir = mkdtempSync(join(tmpdir(), 'tessel-'))
  writeFileSync(join(dataDir, 'certificate.pem'), '')
  const made = await certificateFor('192.168.1.2', dataDir)
  expect(new X509Certificate(made.cert).checkIP('192.168.1.2')).toBe('192.168.1.2')
  expect(await certificateFor('192.168.1.2', dataDir)).toEqual(made)
})
