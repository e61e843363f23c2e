/*
 * Checks the listing of ZIP archives built in memory, and the CSV made from such a list.
 */
import { zipSync } from 'fflate'
import { expect, test } from 'vitest'
import { inspectZip, zipEntriesCsv } from './zip_directory'

test('names in an archive of a Chinese Windows', async () => {
  const zip = Buffer.from(zipSync({ '??1.png': new Uint8Array() }))
  // The name stands twice, before the data and in the directory, so this runs until neither copy
  // is left. Two bytes replace two, which keeps all offsets valid.
  for (let at = zip.indexOf('??'); at >= 0; at = zip.indexOf('??')) zip.set([0xcd, 0xbc], at)
  expect(await inspectZip(new Blob([zip]))).toMatchObject([{ path: '图1.png' }])
})

test('an archive is listed without unpacking it', async () => {
  const zip = zipSync({
    'a/': new Uint8Array(),
    'a/长.txt': [new Uint8Array(1000), { level: 9 }],
    '=1+1.txt': new Uint8Array(),
  }) as Uint8Array<ArrayBuffer>
  // The text in front makes stored offsets wrong, so the directory must be found from the end.
  const entries = await inspectZip(new Blob(['a program before it', zip]))
  expect(entries).toMatchObject([
    { path: 'a/', isFile: false },
    { path: 'a/长.txt', size: 1000, isFile: true },
    { path: '=1+1.txt' },
  ])
  expect(zipEntriesCsv(entries)).toMatch(
    /^路径,类型,原始大小,压缩大小,压缩率\r\na\/,目录,0,\d,0\.0\r\na\/长.txt,文件,1000,\d+,9\d\.\d\r\n\.\/=1\+1.txt,文件,0,\d,0\.0$/,
  )
  await expect(inspectZip(new Blob(['hello']))).rejects.toThrow('这不是有效的 ZIP 文件')
})
