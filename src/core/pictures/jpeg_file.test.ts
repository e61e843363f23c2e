import sharp from 'sharp'
import { expect, test } from 'vitest'
import { writeJpeg } from './jpeg_file'
import { newRaster } from './raster'

test.each([
  [1, 1],
  [67, 45],
  [600, 30],
])('a picture of %i × %i pixels is read elsewhere with its fine colours', async (width, height) => {
  const raster = newRaster(width, height)
  for (let pixel = 0, at = 0; pixel < width * height; pixel++, at += 4) {
    const column = pixel % width
    const isRed = column % 2 === 0
    raster.data.set([isRed ? 200 : 60 + (column % 40), 60, isRed ? 30 : 2 * Math.floor(pixel / width), 255], at)
  }
  const { data, info } = await sharp(writeJpeg(raster, 92)).ensureAlpha().raw().toBuffer({ resolveWithObject: true })
  expect([info.width, info.height]).toEqual([width, height])
  const worst = data.reduce((worst, value, at) => Math.max(worst, Math.abs(value - (raster.data[at] ?? 0))), 0)
  expect(worst).toBeLessThan(16)
})
