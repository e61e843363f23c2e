import { expect, test } from 'vitest'
import { newRaster } from '@/core/pictures/raster'
import { rasterOf } from './canvas'
import { showPatches } from './eraser_jobs'
import { workedSize } from './open_picture'

test('what was mended in a very large photo is shown in its place', () => {
  const full = { width: 12_000, height: 9000 }
  const pixels = newRaster(200, 200)
  pixels.data.fill(255)
  const corner = { left: workedSize(full).width - 200, top: 0, pixels }
  const { data, width } = rasterOf(showPatches(newRaster(400, 300), full, [corner]))
  expect(data[4 * (width - 1) + 3]).toBe(255)
})
