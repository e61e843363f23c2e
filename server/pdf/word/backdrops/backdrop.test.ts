import { expect, test } from 'vitest'
import { pictureOfGround } from '../drawings/document_picture'
import type { Shape } from '../figures/shapes'
import { withBackdrop } from './backdrop'

const page = { width: 600, height: 800 }
const shape = (left: number, top: number, right: number, bottom: number, looks: Partial<Shape> = {}): Shape => {
  return { left, top, right, bottom, isPlain: true, isFilled: true, colour: '#204060', path: 0, ...looks }
}
const sheet = shape(0, 0, 600, 800)
const circle = shape(400, -100, 700, 200, { isPlain: false, colour: '#ff9900', path: 1 })
const frame = shape(30, 30, 570, 770, { isFilled: false, path: 2 })
const line = shape(30, 300, 570, 300.5, { path: 3 })
const onWhite = { colour: '#ffffff' }
const curve = { isPlain: false, path: 9 }
const inDrawing = (path: number) => ({ isPlain: false, path, clip: { left: 300, top: 500, right: 600, bottom: 800 } })

test.each<[string, Shape[], 'flat' | readonly number[] | undefined]>([
  ['the colour of a page', [sheet], 'flat'],
  ['a cover with a circle that runs off it', [sheet, circle], [0, 1]],
  ['a stripe at the side of a white page', [{ ...sheet, ...onWhite }, shape(0, 0, 12, 800, { path: 4 })], [0, 4]],
  [
    'a dark side without the portrait on it',
    [
      shape(0, 0, 180, 800),
      shape(50, 40, 130, 150, { colour: '#99ccee', path: 1 }),
      shape(60, 60, 120, 150, { isPlain: false, path: 2 }),
      shape(20, 600, 90, 700, { isPlain: false, path: 3 }),
    ],
    [0, 3],
  ],
  [
    'a dark side with a portrait of curves, its neck and its eyes',
    [
      shape(0, 0, 180, 800),
      shape(85, 95, 95, 110, { path: 1 }),
      shape(75, 60, 105, 100, { isPlain: false, path: 2 }),
      shape(82, 70, 85, 73, { path: 3 }),
      shape(20, 300, 160, 304, { path: 4 }),
    ],
    [0, 1, 2, 3],
  ],
  [
    'a hill that runs off the page, with the sun above it',
    [
      shape(300, 700, 600, 800, inDrawing(1)),
      shape(400, 600, 450, 650, inDrawing(2)),
      shape(100, 600, 150, 650, curve),
    ],
    [1, 2],
  ],
  [
    'the stars of a dark page, but no mark of a text',
    [sheet, shape(300, 300, 304, 304, { ...curve, path: 1 }), shape(20, 72, 24, 76, { ...curve, path: 2 })],
    [0, 1],
  ],
  ['a frame on a coloured page', [sheet, frame], [0, 2]],
  ['a frame on a white page, which Word has itself', [frame], undefined],
  ['a table as large as the page', [sheet, frame, line], 'flat'],
  ['a title on a ground of its own', [shape(50, 50, 550, 90)], undefined],
])('%s', async (_, shapes, expected) => {
  let painted: readonly number[] | undefined
  const words = [{ text: '标题', x: 50, y: 80, width: 40, size: 20, font: '' }]
  const drawn = { rules: [], grounds: [], others: [], rounded: [] }
  const parts = { words, over: [], pictures: [], marks: [], drawn, shapes }
  const found = await withBackdrop(parts, [], page, async (_, __, paths) => {
    painted = [...(paths ?? [])]
    throw new Error('drawn elsewhere')
  })
  expect(found.backdrop ? 'flat' : painted).toEqual(expected)
  if (found.backdrop) expect(found.backdrop.colourAt(50, 80)).toBe('204060')
})

test('a photo that fills a side of the page lies behind its texts, and white boxes are seen on a coloured page', async () => {
  const { data } = await pictureOfGround('336699', { width: 10, height: 10 })
  const photo = { type: 'png' as const, data, x: 300, y: 0, width: 300, height: 800 }
  const small = { ...photo, x: 50, y: 200, width: 100, height: 100 }
  const rounded = [{ left: 50, top: 60, right: 250, bottom: 100, colour: 'ffffff' }]
  const words = [{ text: '标题', x: 50, y: 80, width: 40, size: 20, font: '' }]
  const drawn = { rules: [], grounds: [], others: [], rounded }
  const parts = { words, over: [], pictures: [photo, small], marks: [], drawn, shapes: [sheet] }
  const found = await withBackdrop(parts, [], page, async () => [])
  expect(found.pictures).toEqual([small])
  expect(found.backdrop?.colourAt(400, 400)).toBe('336699')
  expect(found.drawn.rounded[0]?.colour).toBe('fefefe')
})
