import { expect, test } from 'vitest'
import { fillMarks } from './fill_marks'
import { newRaster } from './raster'

test.each([
  ['of two colours', [30, 90, 160, 255]],
  ['on nothing', [0, 0, 0, 0]],
])('a hole in stripes %s is filled so that nothing is seen of it', (_, other) => {
  const picture = newRaster(200, 200)
  const hole = new Uint8Array(200 * 200)
  for (let at = 0; at < hole.length; at++) {
    const [x, y] = [at % 200, Math.floor(at / 200)]
    const stripe = Math.floor(x / 8) % 2 ? [200, 60, 40, 255] : other
    hole[at] = x >= 70 && x < 130 && y >= 80 && y < 120 ? 1 : 0
    picture.data.set(stripe, 4 * at)
  }
  const whole = picture.data.slice()
  for (let at = 0; at < hole.length; at++) if (hole[at]) picture.data.fill(255, 4 * at, 4 * at + 4)
  expect(fillMarks(picture, hole).data).toEqual(whole)
})

test('a hole in fading light keeps no edge', () => {
  const picture = newRaster(200, 120)
  const hole = new Uint8Array(200 * 120)
  for (let at = 0; at < hole.length; at++) {
    const [x, y] = [(at % 200) - 100, Math.floor(at / 200) - 60]
    const light = 250 * Math.exp(-(x * x + y * y) / 2000)
    hole[at] = Math.abs(x) < 60 && y > 0 && y < 30 ? 1 : 0
    picture.data.set(hole[at] ? [255, 0, 0, 255] : [light, light, light, 255], 4 * at)
  }
  const { data } = fillMarks(picture, hole)
  const steps = Array.from(hole, (_, at) => Math.abs((data[4 * (at + 200)] ?? data[4 * at] ?? 0) - (data[4 * at] ?? 0)))
  expect(Math.max(...steps)).toBeLessThan(10)
})
