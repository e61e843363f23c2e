import { expect, test } from 'vitest'
import * as ColorTools from '@/core/color_tools'
import { newRaster } from '@/core/pictures/raster'
import { sampleColour } from './sample_colour'
import { cuts, filling, fitting, lineUp, watermarkPlaces } from './tiles'

test('marks cover a picture, one exactly in its middle', () => {
  const places = watermarkPlaces({ width: 1000, height: 500 }, { width: 300, height: 140 })
  expect(places).toHaveLength(63)
  expect(places.filter(({ x, y }) => x === 0 && y === 0)).toHaveLength(1)
})

test('pictures are cut, framed and lined up in whole pixels', () => {
  expect([cuts(1000, 3), cuts(700, 3)]).toEqual([
    [0, 333, 667, 1000],
    [0, 233, 467, 700],
  ])
  expect(filling({ width: 600, height: 400 }, { width: 512, height: 512 })).toMatchObject({ left: 100, width: 400 })
  expect(fitting({ width: 4000, height: 3000 }, { width: 800, height: 800 })).toEqual({
    left: 0,
    top: 100,
    width: 800,
    height: 600,
  })
  const pictures = [
    { width: 400, height: 300 },
    { width: 800, height: 300 },
  ]
  expect(lineUp(pictures, 'down', 10)).toMatchObject({ width: 800, height: 910 })
  expect(lineUp(pictures, 'across', 0)).toMatchObject({ width: 1200, height: 300 })
})

test('a picked colour reads the same in all three ways', () => {
  const picture = newRaster(9, 9)
  for (let at = 0; at < picture.data.length; at += 4) picture.data.set([255, at === 4 * 40 ? 128 : 3, 0, 255], at)
  const point = sampleColour(picture, 4, 4, 0)
  expect([ColorTools.rgb(point), ColorTools.hsl(point)]).toEqual(['rgb(255, 128, 0)', 'hsl(30, 100%, 50%)'])
  expect(sampleColour(picture, 4, 4, 2)).toEqual([255, 8, 0])
  expect(sampleColour(picture, 0, 0, 2)).toEqual([255, 3, 0])
  picture.data.fill(0, 4)
  expect(sampleColour(picture, 0, 0, 2)).toEqual([255, 3, 0])
  expect(ColorTools.hsl([20, 20, 20])).toBe('hsl(0, 0%, 8%)')
})
