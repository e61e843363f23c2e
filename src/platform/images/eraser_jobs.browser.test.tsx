import { expect, test } from 'vitest'
import { newRaster } from '@/core/pictures/raster'
import { canvasOf, rasterOf } from './canvas'
import { eraseMarks, packMarks, saveErased, showPatches, unpackMarks } from './eraser_jobs'
import { workedSize } from './open_picture'

test('what was mended in a very large photo is shown in its place', () => {
  const full = { width: 12_000, height: 9000 }
  const pixels = newRaster(200, 200)
  pixels.data.fill(255)
  const corner = { left: workedSize(full).width - 200, top: 0, pixels }
  const { data, width } = rasterOf(showPatches(newRaster(400, 300), full, [corner]))
  expect(data[4 * (width - 1) + 3]).toBe(255)
})

test('what is taken off a transparent picture leaves nothing there', async () => {
  const { canvas, context } = canvasOf(200, 200)
  context.fillRect(90, 90, 20, 20)
  const file = await canvas.convertToBlob()
  const points = [90, 110].map((x) => ({ x, y: 100 }))
  const marks = { width: 200, height: 200, strokes: [{ points, width: 40, colour: '#f00', erases: false }] }
  const packed = await packMarks(file, [], marks)
  // The service gets black on black, and so it answers.
  const { image: answer } = packed
  for (const patch of [await eraseMarks(file, [], marks), await unpackMarks(packed, answer)]) {
    const { bytes } = await saveErased(file, [patch])
    const { data } = rasterOf(await createImageBitmap(new Blob([bytes])))
    expect(data.some(Boolean)).toBe(false)
  }
})
