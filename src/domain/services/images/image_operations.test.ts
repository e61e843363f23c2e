import { expect, test } from 'vitest'
import { newRaster, type Raster } from '@/core/pictures/raster'
import { type ImageOperation, type ImageTransformMode, imageOperations } from './image_operations'
import { turning } from './shapes'

type Pixel = readonly number[]

function picture(width: number, height: number, colour: (x: number, y: number) => Pixel): Raster {
  const raster = newRaster(width, height)
  for (let y = 0; y < height; y++) for (let x = 0; x < width; x++) raster.data.set(colour(x, y), 4 * (y * width + x))
  return raster
}

const one = (...colour: number[]) => picture(1, 1, () => (colour.length === 3 ? [...colour, 255] : colour))
const row = (...greys: number[]) => picture(greys.length, 1, (x) => [greys[x] ?? 0, greys[x] ?? 0, greys[x] ?? 0, 255])
const at = ({ data, width }: Raster, x: number, y = 0): Pixel => [
  ...data.subarray(4 * (y * width + x), 4 * (y * width + x) + 4),
]
const greys = ({ data }: Raster) => [...data].filter((_, place) => place % 4 === 0)

function apply(mode: ImageTransformMode, raster: Raster, options: object = {}): Raster {
  const { apply = () => raster } = imageOperations[mode] as ImageOperation<object>
  return apply(raster, options)
}

const plain = { brightness: 0, contrast: 0, saturation: 0, warmth: 0 }
const cutOut = { ground: '#FFFFFF', tolerance: 16, softness: 60, connected: false }

test.each<[string, Raster, Pixel]>([
  ['contrast', apply('colorAdjust', one(100, 150, 200), { ...plain, contrast: 50 }), [72, 172, 255, 255]],
  ['no colours', apply('colorAdjust', one(200, 100, 50), { ...plain, saturation: -100 }), [124, 124, 124, 255]],
  ['grey', apply('grayscale', one(200, 100, 50)), [124, 124, 124, 255]],
  ['inverted', apply('invert', one(10, 20, 30)), [245, 235, 225, 255]],
  ['on white', apply('background', one(255, 0, 0, 128), { ground: '#FFFFFF' }), [255, 127, 127, 255]],
  ['cut out', apply('monochromeMatting', one(255, 205, 205), cutOut), [255, 147, 147, 118]],
  [
    'a flat colour drawn',
    apply(
      'sketch',
      picture(9, 9, () => [90, 90, 90, 255]),
      { width: 10, depth: 2 },
    ),
    [255, 255, 255, 255],
  ],
])('%s', (_, result, colour) => {
  expect(at(result, 0)).toEqual(colour)
})

test('blocks, edges and corners', () => {
  expect(greys(apply('pixelate', row(0, 10, 20, 30, 40), { size: 1 }))).toEqual([5, 5, 25, 25, 40])
  const edge = row(...Array(10).fill(100), ...Array(10).fill(150))
  expect(greys(apply('sharpen', edge, { strength: 100, radius: 1 })).slice(8, 12)).toEqual([97, 85, 165, 153])
  const round = apply(
    'round',
    picture(100, 60, () => [0, 0, 0, 255]),
    { radius: 50 },
  )
  expect([at(round, 0)[3], at(round, 9, 8)[3], at(round, 30)[3], at(round, 99, 59)[3]]).toEqual([0, 202, 255, 0])
})

test('beside transparent parts nothing is darker or brighter', () => {
  const logo = () => picture(20, 1, (x) => (x < 10 ? [60, 60, 60, 255] : [0, 0, 0, 0]))
  expect(greys(apply('sharpen', logo(), { strength: 100, radius: 1 }))).toEqual(greys(logo()))
  expect(imageOperations.grayscale.start?.(logo()).threshold).toBeGreaterThan(60)
  const ink = picture(20, 20, (x, y) => [0, 0, 0, x === 10 && y === 10 ? 255 : 0])
  expect(imageOperations.monochromeMatting.start?.(ink).ground).toBe('#FFFFFF')
})

test('a blur is as strong as its name says, and keeps colours beside transparent parts', () => {
  const edge = picture(200, 3, (x) => (x < 100 ? [0, 0, 0, 255] : [200, 200, 200, 255]))
  const soft = greys(apply('blur', edge, { sigma: 2 })).slice(0, 200)
  // The integral of a Gaussian of 4 pixels.
  for (const [x, value] of [
    [99, 90.05],
    [95, 26.06],
    [104, 173.94],
    [60, 0],
  ] as const) {
    expect(Math.abs((soft[x] ?? 0) - value)).toBeLessThan(3.5)
  }
  const cut = apply(
    'blur',
    picture(40, 1, (x) => (x < 20 ? [255, 0, 0, 255] : [0, 0, 0, 0])),
    { sigma: 5 },
  )
  expect(at(cut, 20).slice(0, 3)).toEqual([255, 0, 0])
})

test('black and white parts dark from light; a ground is found, and removed only where it reaches the edge', () => {
  const start = (mode: ImageTransformMode, raster: Raster) =>
    (imageOperations[mode] as ImageOperation<object>).start?.(raster) ?? {}
  expect(start('grayscale', row(10, 20, 30, 200, 210)).threshold).toBe(31)

  const ring = picture(7, 7, (x, y) => {
    const far = Math.max(Math.abs(x - 3), Math.abs(y - 3))
    return far === 1 ? [200, 30, 30, 255] : [250, 250, 250, 255]
  })
  expect(start('monochromeMatting', ring).ground).toBe('#FAFAFA')
  const cut = apply('monochromeMatting', ring, { ...cutOut, ground: '#FAFAFA', connected: true })
  expect([at(cut, 0)[3], at(cut, 2, 3)[3], at(cut, 3, 3)[3]]).toEqual([0, 255, 255])
})

test('every button turns what is seen', () => {
  // 1 2 3
  // 4 5 6
  const start = picture(3, 2, (x, y) => [1 + x + 3 * y, 0, 0, 255])
  const none = { mirrored: false, turns: 0 }
  const seen = (...buttons: (keyof typeof turning)[]) =>
    greys(apply('rotateFlip', start, { seen: buttons.reduce((state, button) => turning[button](state), none) })).join(
      '',
    )
  expect(seen('right')).toBe('415263')
  expect(seen('left')).toBe('362514')
  expect(seen('sideways')).toBe('321654')
  expect(seen('upsideDown')).toBe('456123')
  expect(seen('right', 'sideways')).toBe('142536')
  expect(seen('left', 'upsideDown', 'left')).toBe('456123')
})
