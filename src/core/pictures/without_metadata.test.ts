import sharp from 'sharp'
import { expect, test } from 'vitest'
import { withoutMetadata } from './without_metadata'

test.each(['jpeg', 'png', 'webp'] as const)('a %s loses its place and keeps its pixels', async (format) => {
  const place = {
    IFD0: { Copyright: 'me' },
    IFD3: { GPSLatitude: '39/1 54/1 20/1', GPSLatitudeRef: 'N' },
  }
  const picture = sharp({
    create: { width: 40, height: 30, channels: 3, noise: { type: 'gaussian', mean: 90, sigma: 40 }, background: 'red' },
  })
  const file = await picture.withExif(place).withMetadata({ orientation: 6 }).toFormat(format).toBuffer()
  expect(file.includes('me')).toBe(true)

  // Of a screenshot that a phone made smaller, the rest can still be there.
  const clean = withoutMetadata(Buffer.concat([file, Buffer.from('\0\0\0\x09IDATwhat was cut off')]))
  expect(Buffer.from(clean).includes('cut off')).toBe(false)
  const { exif, orientation } = await sharp(clean).metadata()
  expect(exif?.length ?? 0).toBeLessThan(40)
  expect(orientation).toBe(6)
  const pixels = (bytes: Uint8Array) => sharp(bytes).raw().toBuffer()
  expect(await pixels(clean)).toEqual(await pixels(file))
})

test('a JPEG with filling between its parts keeps its picture', async () => {
  const file = await sharp({ create: { width: 40, height: 30, channels: 3, background: 'red' } })
    .jpeg()
    .toBuffer()
  const filled = Buffer.concat([file.subarray(0, 2), Buffer.of(0xff, 0xff), file.subarray(2)])
  expect(Buffer.from(withoutMetadata(filled))).toEqual(file)
})

test('a GIF loses the words in it and still repeats', async () => {
  const picture = sharp({ create: { width: 40, height: 30, channels: 3, background: 'red' } })
  const gif = await picture.gif().toBuffer()
  const palette = 13 + 3 * 2 ** (((gif[10] ?? 0) & 7) + 1)
  const repeats = Buffer.from('!\xff\x0bNETSCAPE2.0\x03\x01\0\0\0', 'latin1')
  const words = Buffer.from('!\xfe\x02me\0!\xff\x0bXMP DataXMP\x02me\0', 'latin1')
  const file = (...parts: Buffer[]) => Buffer.concat([gif.subarray(0, palette), ...parts, gif.subarray(palette)])
  expect(Buffer.from(withoutMetadata(file(repeats, words)))).toEqual(Buffer.from(withoutMetadata(file(repeats))))
  expect(Buffer.from(withoutMetadata(file(repeats))).includes(repeats)).toBe(true)
  const cutOff = gif.subarray(0, -9)
  expect(Buffer.from(withoutMetadata(cutOff))).toEqual(Buffer.concat([cutOff, Buffer.from(';')]))
})
