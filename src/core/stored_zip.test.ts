import { strFromU8, unzipSync } from 'fflate'
import { expect, test } from 'vitest'
import { storedZip } from './stored_zip'

test('others read the archive', async () => {
  const archive = await storedZip([
    { name: '片段-01.txt', bytes: new Blob(['你好']) },
    { name: 'b.txt', bytes: new Blob(['123456789']) },
  ])
  const bytes = new Uint8Array(await archive.arrayBuffer())
  const files = Object.entries(unzipSync(bytes)).map(([name, content]) => [name, strFromU8(content)])
  expect(files).toEqual([
    ['片段-01.txt', '你好'],
    ['b.txt', '123456789'],
  ])
  // The checksum that the standard gives for these digits.
  expect(archive.size > 0 && Buffer.from(bytes).includes(Buffer.from([0x26, 0x39, 0xf4, 0xcb]))).toBe(true)
})

test('more than an archive can hold is refused, not spoiled', async () => {
  const film = { name: 'film.mp4', bytes: { size: 2 ** 31 } as Blob }
  await expect(storedZip([film, film])).rejects.toThrow('超过 4 GB')
})
