import { expect, test } from 'vitest'
import { followSlopes } from './slopes'

test('a long stroke on an even ground takes the colour of the ground', () => {
  const [width, height] = [640, 192]
  const marked = new Uint8Array(width * height)
  const colours = new Uint8ClampedArray(3 * marked.length).fill(100)
  for (let at = 0; at < marked.length; at++) {
    const [x, y] = [at % width, Math.floor(at / width) - 96]
    const fromLine = x - Math.min(544, Math.max(96, x))
    if (fromLine ** 2 + y ** 2 > 32 ** 2) continue
    marked[at] = 1
    colours.fill(y < 0 ? 200 : 20, 3 * at, 3 * at + 3)
  }
  const even = new Float32Array(colours.length)
  followSlopes({ width, height, colours, marked }, { right: even, down: even })
  expect(colours.filter((colour) => Math.abs(colour - 100) > 1)).toHaveLength(0)
})
