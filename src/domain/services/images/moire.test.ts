import { expect, test } from 'vitest'
import { newRaster } from '@/core/pictures/raster'
import { removeMoire } from './moire'

const size = 512

/** The mean error in the middle of a soft gradient, after a wave that lies over it was taken out. */
function errorAfter(height: number): number {
  const picture = newRaster(size, size)
  const soft = (x: number, y: number) => 60 + x / 4 + y / 8
  for (let y = 0; y < size; y++) {
    for (let x = 0; x < size; x++) {
      const turn = (2 * Math.PI * (x * Math.cos(Math.PI / 6) + y * Math.sin(Math.PI / 6))) / 5
      const grey = soft(x, y) + height * Math.sin(turn)
      picture.data.set([grey, grey, grey, 255], 4 * (y * size + x))
    }
  }
  const stored = (value: number) => Uint8ClampedArray.of(value)[0] as number
  const { data } = removeMoire(picture, 'medium')
  let sum = 0
  for (let y = 64; y < 448; y++) {
    for (let x = 64; x < 448; x++) sum += Math.abs((data[4 * (y * size + x)] as number) - stored(soft(x, y)))
  }
  return sum / 384 ** 2
}

test('a wave over a picture is taken out, and a picture without one stays', () => {
  expect(errorAfter(20)).toBeLessThan(0.5)
  expect(errorAfter(0)).toBeLessThan(0.05)
})
