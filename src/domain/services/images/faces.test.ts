import { expect, test } from 'vitest'
import { type Box, newRaster } from '@/core/pictures/raster'
import { coverFaces, facesInPicture, faceViews, surestFaces } from './faces'

test('what several views show is one face, and nothing that fills a corner is any', () => {
  const [whole, lowerRight] = [faceViews.at(0), faceViews.at(-1)] as [Box, Box]
  const seen = facesInPicture([{ left: 0.5, top: 0.5, width: 0.1, height: 0.1, sureness: 0.6 }], whole)
  const closer = facesInPicture(
    [
      { left: 0.17, top: 0.17, width: 0.16, height: 0.16, sureness: 0.9 },
      { left: 0.2, top: 0.1, width: 0.7, height: 0.8, sureness: 0.8 },
    ],
    lowerRight,
  )
  expect(surestFaces([...seen, ...closer]).map(({ sureness }) => sureness)).toEqual([0.9])
})

test('a cover reaches a little beyond its face and touches nothing else', () => {
  const picture = newRaster(100, 1)
  for (let x = 0; x < 100; x++) picture.data.set([2 * x, 2 * x, 2 * x, 255], 4 * x)
  const face = { left: 0.4, top: 0, width: 0.2, height: 1 }
  const greys = (blocks?: number) => {
    const copy = { ...picture, data: picture.data.slice() }
    return [...coverFaces(copy, { faces: [face], blocks }).data].filter((_, at) => at % 4 === 0)
  }
  expect(greys().flatMap((grey, x) => (grey === 0 ? [x] : []))).toEqual([
    0,
    ...Array.from({ length: 26 }, (_, at) => 37 + at),
  ])
  expect(greys(4).slice(35, 48)).toEqual([70, 72, 78, 78, 78, 78, 78, 88, 88, 88, 88, 88, 98])
})
