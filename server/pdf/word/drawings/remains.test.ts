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
