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

  const clean = withoutMetadata(file)
  const { exif, orientation } = await sharp(clean).metadata()
  expect(exif?.length ?? 0).toBeLessThan(40)
  expect(orientation).toBe(format === 'png' ? undefined : 6)
  const pixels = (bytes: Uint8Array) => sharp(bytes).raw().toBuffer()
  expect(await pixels(clean)).toEqual(await pixels(file))
})
