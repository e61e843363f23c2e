import { strFromU8, unzipSync } from 'fflate'
import { expect, test } from 'vitest'
import { OPS } from '../../libraries/pdf_reader'
import type { Box } from '../boxes'
import { addPath, type Drawn } from '../tables/drawn_lines'
import { writeWord } from '../write_word'
import { remainsOf } from './remains'

const box = (left: number, top: number, right: number, bottom: number): Box => ({ left, top, right, bottom })
const word = (text: string, x: number, y: number) => ({ text, x, y, width: 10 * text.length, size: 10, font: '' })
const line = (at: number, from: number, to: number) => ({ isLevel: true, at, from, to, thickness: 1, colour: 'ee7700' })

test('what no text, table or picture has taken is shown where it stood, next to its paragraph', async () => {
  const grounds = [
    { ...box(40, 190, 300, 210), colour: 'ffaa00' },
    // In a table, and under white.
    { ...box(50, 310, 90, 330), colour: '00aa00' },
    { ...box(50, 500, 90, 530), colour: '0000aa' },
  ]
  const rules = [line(130, 50, 200), line(102, 50, 90)]
  const shapes = [
    ...grounds.map((ground, path) => ({ ...ground, colour: `#${ground.colour}`, path })),
    ...rules.map(({ at, from, to }, path) => ({ ...box(from, at - 0.5, to, at + 0.5), colour: '#ee7700', path })),
    { ...box(40, 490, 100, 540), colour: '#ffffff', path: 9 },
  ].map((shape) => ({ ...shape, isPlain: true, isFilled: true }))
  const words = [{ ...word('有下划线', 50, 100), isUnderlined: true as const }, word('小组讨论', 60, 204)]
  const seen = { words, pictures: [], tables: [box(40, 300, 300, 400)], dividers: [], shapes }
  const remains = await remainsOf({ rules, grounds, others: [], rounded: [] }, seen, async () => [])
  expect(remains.map(({ y, colour }) => [y, colour])).toEqual([
    [190, 'ffaa00'],
    [128.5, 'ee7700'],
  ])
  const page = { width: 400, height: 600, pictures: [], words, remains }
  const xml = strFromU8(unzipSync(await writeWord([page]))['word/document.xml'] ?? new Uint8Array())
  expect([...xml.matchAll(/behindDoc="(.)".*?positionV relativeFrom="(\w+)"/g)].map((found) => found.slice(1))).toEqual(
    [
      ['0', 'paragraph'],
      ['1', 'paragraph'],
    ],
  )
})

test('a rectangle is one also where a program begins it in the middle of a side', () => {
  const drawn: Drawn = { rules: [], grounds: [], others: [], rounded: [] }
  const corners = [50, 100, 0, 100, 0, 0, 100, 0, 100, 100, 50, 100]
  const points = new Float32Array([0, 1, 2, 3, 4, 5].flatMap((at) => [at && 1, ...corners.slice(2 * at, 2 * at + 2)]))
  const pen = { matrix: [1, 0, 0, 1, 0, 0], fill: '#ffaa00', stroke: '#000000', lineWidth: 1 }
  addPath(drawn, [OPS.fill, [points], null], pen)
  expect(drawn.grounds).toEqual([{ ...box(0, 0, 100, 100), colour: 'ffaa00' }])
})

const rectangle = (left: number, top: number, right: number, bottom: number) => {
  return [0, left, top, 1, right, top, 1, right, bottom, 1, left, bottom, 4]
}

test.each([
  [
    'the lines of a double frame, all drawn at once,',
    [6, 2, 4, 0].flatMap((at) => rectangle(at, at, 100 - at, 100 - at)),
    [0, 100, 4, 96].map((at) => [at, 2]),
  ],
  [
    'a line that was drawn with one of its sides',
    [...rectangle(0, 49, 100, 49), ...rectangle(0, 49, 100, 51)],
    [[50, 2]],
  ],
])('%s are no grounds, and no more lines', (_, points, lines) => {
  const drawn: Drawn = { rules: [], grounds: [], others: [], rounded: [] }
  const pen = { matrix: [1, 0, 0, 1, 0, 0], fill: '#b8902f', stroke: '#000000', lineWidth: 1 }
  addPath(drawn, [OPS.eoFill, [new Float32Array(points)], null], pen)
  expect(drawn.grounds).toEqual([])
  expect(drawn.rules.filter(({ isLevel }) => isLevel).map(({ at, thickness }) => [at, thickness])).toEqual(lines)
})

test('white is seen on a coloured page, and the ornaments of a frame are painted once', async () => {
  const frame = { ...box(20, 20, 380, 580), colour: '#b8902f' }
  const ornament = { ...box(30, 30, 50, 50), colour: '#b8902f' }
  const label = { ...box(100, 100, 200, 150), colour: '#ffffff' }
  const shapes = [frame, ornament, label].map((shape, path) => {
    return { ...shape, path, isPlain: path !== 1, isFilled: path === 2 }
  })
  const rules = [20, 380].map((at) => ({ ...line(at, 20, 580), isLevel: false, colour: 'b8902f' }))
  const picture = { x: 29, y: 29, width: 22, height: 22, data: Buffer.alloc(0), type: 'png' as const }
  const painted: number[][] = []
  const remains = await remainsOf(
    {
      rules: [...rules, { ...line(20, 20, 380), colour: 'b8902f' }],
      grounds: [{ ...label, colour: 'fefefe' }],
      others: [],
      rounded: [],
    },
    { words: [], pictures: [picture], tables: [], dividers: [], shapes },
    async (_, __, paths) => {
      painted.push([...(paths ?? [])])
      return []
    },
  )
  expect(remains.map(({ colour }) => colour)).toEqual(['fefefe'])
  expect(painted).toEqual([[0]])
})
