import { expect, test } from 'vitest'
import type { SeenPage } from '../page_content'
import type { Words } from '../words'
import { levelWatermarksIn } from './level_watermarks'
import { levelled } from './slanted_words'
import { watermarksOf } from './watermarks'

const text = { text: 'text', x: 0, y: 100, width: 400, size: 10, font: '' }
const slanted = (name: string, size: number, x = 0): Words => ({
  ...{ text: name, x, y: 120, width: 5 * size, size, font: '' },
  angle: -0.8,
})
const pageOf = (...words: Words[]): SeenPage => ({ width: 500, height: 700, words: [text, ...words], pictures: [] })
const tiles = [0, 100, 200].map((x) => slanted('secret', 12, x))

test.each<[what: string, pages: SeenPage[], watermarks: string[]]>([
  ['large', [pageOf(slanted('secret', 40))], ['secret']],
  ['repeated', [pageOf(...tiles)], ['secret']],
  [
    'repeated beside a plot',
    [pageOf(...tiles), pageOf(slanted('secret', 12), slanted('May', 5), slanted('June', 5))],
    ['secret'],
  ],
  ['a label that touches another one', [pageOf(slanted('Main Street', 12))], []],
  ['the labels of a map', [pageOf(...'abcdef'.split('').map((name) => slanted(name, 30)))], []],
])('watermarks: %s', (_, pages, watermarks) => {
  expect([...watermarksOf(pages)]).toEqual(watermarks)
})

test('pale words under several lines are a watermark, also where it stands alone, but not those behind a heading', () => {
  const draft = { ...text, text: 'draft', y: 130, width: 200, size: 60, colour: 'dddddd' }
  const lines = [100, 115, 130].map((y) => ({ ...text, y }))
  const watermarks = levelWatermarksIn([draft, ...lines])
  expect([watermarks, levelWatermarksIn([draft, text])]).toEqual([[draft], []])
  const pages = levelled([{ ...pageOf(...lines), watermarks }, pageOf(draft)])
  expect(pages.map((page) => [page.words.length, page.watermarks])).toEqual([
    [4, [draft]],
    [1, [draft]],
  ])
})
