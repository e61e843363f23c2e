import { expect, test } from 'vitest'
import { fillMarks } from './fill_marks'
import { newRaster } from './raster'

test('a hole in stripes is filled so that nothing is seen of it', () => {
  const picture = newRaster(200, 200)
  const hole = new Uint8Array(200 * 200)
  for (let at = 0; at < hole.length; at++) {
    const [x, y] = [at % 200, Math.floor(at / 200)]
    const stripe = Math.floor(x / 8) % 2 ? [200, 60, 40, 255] : [30, 90, 160, 255]
    hole[at] = x >= 70 && x < 130 && y >= 80 && y < 120 ? 1 : 0
    picture.data.set(stripe, 4 * at)
  }
  const whole = picture.data.slice()
  for (let at = 0; at < hole.length; at++) if (hole[at]) picture.data.fill(255, 4 * at, 4 * at + 4)
  expect(fillMarks(picture, hole).data).toEqual(whole)
})
