import { expect, test } from 'vitest'
import { encodeUtf8, toBase64 } from '@/core/bytes'
import { decodeFile } from './decoded_file'

test.each([
  ['%PDF-1.7\n', 'pdf', 'application/pdf'],
  ['<!DOCTYPE html><p>', 'html', 'text/html'],
  ['abc', 'bin', 'application/octet-stream'],
])('%j becomes a file .%s', async (content, extension, mimeType) => {
  expect(await decodeFile(toBase64(encodeUtf8(content)))).toMatchObject({ extension, mimeType })
})

test('what the text says holds', async () => {
  const found = await decodeFile(`data:application/vnd.a;base64,${toBase64(encodeUtf8('%PDF-1.7'))}`)
  expect(found).toMatchObject({ extension: 'pdf', mimeType: 'application/vnd.a' })
})
