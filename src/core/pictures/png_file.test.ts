import sharp from 'sharp'
import { expect, test } from 'vitest'
import { writeOpaquePng } from './png_file'

test('a PNG is read elsewhere, pixel by pixel', async () => {
  const data = Uint8Array.from({ length: 3 * 71 * 37 }, (_, at) => (at * at) >> 3)
  const file = await writeOpaquePng({ width: 71, height: 37, data })
  const read = await sharp(file, { failOn: 'warning' }).raw().toBuffer({ resolveWithObject: true })
  expect(read.info).toMatchObject({ format: 'raw', width: 71, height: 37, channels: 3 })
  expect(new Uint8Array(read.data)).toEqual(data)
})
