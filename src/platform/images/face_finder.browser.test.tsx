import { expect, test } from 'vitest'
import { faceService } from '@/platform/workers/images/face_worker'
// An astronaut's portrait by NASA, in the public domain.
import portrait from './portrait.jpg?url'

test('a face is found where it is', async () => {
  const file = await (await fetch(portrait)).blob()
  const faces = await faceService.run('findFaces', [file])
  const pixels = faces.map(({ left, top, width, height }) => [left, top, width, height].map((side) => 512 * side))
  expect(pixels).toHaveLength(1)
  for (const [at, expected] of [181, 73, 83, 102].entries()) {
    expect(Math.abs((pixels[0]?.[at] ?? 0) - expected)).toBeLessThan(6)
  }
}, 180_000)
