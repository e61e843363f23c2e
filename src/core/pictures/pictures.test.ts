import { expect, test } from 'vitest'
import { quantize } from './quantize'
import { crop, newRaster, type Raster } from './raster'
import { resample } from './resample'

/** A picture of one row or more, drawn by a function. */
function drawn(width: number, height: number, colour: (x: number, y: number) => readonly number[]): Raster {
  const picture = newRaster(width, height)
  for (let y = 0; y < height; y++) for (let x = 0; x < width; x++) picture.data.set(colour(x, y), 4 * (y * width + x))
  return picture
}

const pixel = ({ data, width }: Raster, x: number, y: number) => [
  ...data.subarray(4 * (y * width + x), 4 * (y * width + x) + 4),
]

test('a cut out part has exactly its pixels', () => {
  const picture = drawn(40, 30, (x, y) => [x, y, 0, 255])
  const part = crop(picture, { left: 10, top: 5, width: 20, height: 8 })
  expect([part.width, part.height, pixel(part, 0, 0), pixel(part, 19, 7)]).toEqual([
    20,
    8,
    [10, 5, 0, 255],
    [29, 12, 0, 255],
  ])
})

test('a reduced picture keeps its brightness, its edges and the colours beside transparent parts', () => {
  const flat = resample(
    drawn(400, 300, () => [120, 130, 140, 255]),
    37,
    21,
  )
  expect(new Set(flat.data)).toEqual(new Set([120, 130, 140, 255]))
  const halves = resample(
    drawn(400, 10, (x) => (x < 200 ? [0, 0, 0, 255] : [255, 255, 255, 255])),
    40,
    1,
  )
  expect([pixel(halves, 10, 0)[0], pixel(halves, 30, 0)[0]]).toEqual([0, 255])
  const cut = resample(
    drawn(100, 1, (x) => (x % 2 ? [255, 0, 0, 255] : [0, 0, 0, 0])),
    10,
    1,
  )
  expect(pixel(cut, 5, 0)).toEqual([255, 0, 0, 128])
})

test('few colours stay exactly, many are found close by', () => {
  const few = quantize(drawn(20, 10, (x) => [x, 7, 0, x < 3 ? 0 : 255]))
  expect(few.palette).toHaveLength(20)
  expect(few.palette[few.pixels[25] ?? 0]).toEqual([5, 7, 0, 255])

  // Dithered, the eye sees the old colours: the mean of a small part stays what it was.
  const gradient = drawn(256, 64, (x, y) => [x, 4 * y, 128, 255])
  const { palette, pixels } = quantize(gradient)
  expect(palette).toHaveLength(256)
  const found = drawn(256, 64, (x, y) => palette[pixels[256 * y + x] ?? 0] ?? [])
  const means = [gradient, found].map((picture) => [...resample(picture, 32, 8).data])
  const errors = means[0]?.map((value, at) => Math.abs(value - (means[1]?.[at] ?? 0))) ?? []
  expect(errors.reduce((sum, error) => sum + error, 0) / errors.length).toBeLessThan(3)
})

test('a small icon keeps its colours and its soft shadow', () => {
  const icon = drawn(32, 32, (x, y) => [8 * x, 8 * y, x < 16 ? 0 : 200, Math.min(255, 16 * Math.min(x, 31 - x))])
  const { palette, pixels } = quantize(icon)
  // The colour of what is hardly there doesn't matter.
  const seen = ([red = 0, green = 0, blue = 0, alpha = 0]: readonly number[]) =>
    [red, green, blue, 255].map((value) => (value * alpha) / 255)
  const errors = [...pixels].flatMap((place, at) => {
    const made = seen(palette[place] ?? [])
    return seen(pixel(icon, at % 32, at >> 5)).map((value, channel) => Math.abs(value - (made[channel] ?? 0)))
  })
  expect(errors.reduce((sum, error) => sum + error, 0) / errors.length).toBeLessThan(4)
})
