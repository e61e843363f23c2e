import { PDFDocument, rgb } from '@cantoo/pdf-lib'
import { strFromU8, unzipSync } from 'fflate'
import { expect, test } from 'vitest'
import type { Drawn, Rule } from './drawn_lines'
import { linesOf, type Paragraph, paragraphsIn } from './paragraphs'
import { readPages } from './read_pages'
import { withTables } from './tables'
import { withWholeRows } from './whole_rows'
import type { Words } from './words'
import { writeWord } from './write_word'

const word = (text: string, x: number, y: number): Words => ({
  text,
  x,
  y,
  width: 10 * text.length,
  size: 10,
  font: '',
})
const level = (at: number, from: number, to: number): Rule => ({ isLevel: true, at, from, to })
const upright = (at: number, from: number, to: number): Rule => ({ isLevel: false, at, from, to })
const box = (left: number, top: number, right: number, bottom: number) => [
  ...[top, bottom].map((at) => level(at, left, right)),
  ...[left, right].map((at) => upright(at, top, bottom)),
]
const grid = [...box(0, 0, 200, 60), level(20, 0, 200), level(40, 0, 200), upright(100, 0, 60)]
const texts = [word('甲', 10, 15), word('乙', 110, 15), word('丙', 10, 35), word('丁', 110, 35)]
const curve = { left: 10, top: 5, right: 190, bottom: 55 }

test.each<[what: string, rules: readonly Rule[], words: readonly Words[], cells: string, others?: Drawn['others']]>([
  ['lines', grid, texts, '甲 0,0|乙 1,0|丙 0,1|丁 1,1'],
  [
    'frames of cells',
    [0, 102].flatMap((x) => [0, 22].flatMap((y) => box(x, y, x + 100, y + 20))),
    texts,
    '甲 0,0|乙 1,0|丙 0,1|丁 1,1',
  ],
  [
    'lines without sides',
    [0, 20, 40].map((y) => level(y, 0, 200)).concat(upright(100, 0, 40)),
    texts,
    '甲 0,0|乙 1,0|丙 0,1|丁 1,1',
  ],
  [
    'words that were read as one',
    grid,
    [{ ...word('甲乙 丙', 75, 15), width: 60 }, ...texts.slice(2)],
    '甲乙 0,0|丙 1,0|丙 0,1|丁 1,1',
  ],
  [
    'rows without lines',
    [...box(0, 0, 200, 60), upright(100, 0, 60)],
    [15, 35, 55].flatMap((y) => [word('甲', 10, y), word('乙', 110, y)]),
    '甲 0,0|乙 1,0|甲 0,1|乙 1,1|甲 0,2|乙 1,2',
  ],
  ['a frame with an underline', [...box(0, 0, 200, 60), level(18, 10, 50)], texts, ''],
  [
    'boxes of a diagram',
    [0, 120, 240].flatMap((x) => [...box(x, 0, x + 80, 40), level(20, x + 80, x + 120)]),
    texts,
    '',
  ],
  ['a plot', grid, texts, '', [curve, curve, curve]],
  ['an empty grid', grid, texts.slice(0, 1), ''],
])('the cells of %s', (_, rules, words, cells, others = []) => {
  const found = withTables(words, { rules: [...rules], grounds: [], others }).words.filter(({ cell }) => cell)
  expect(found.map(({ text, cell }) => `${text} ${cell?.column},${cell?.row}`).join('|')).toBe(cells)
})

test('cells and titles that a spreadsheet wrote last stand at their places, the next column of a page behind', () => {
  const read = (...words: Words[]) =>
    paragraphsIn(withWholeRows(linesOf(words))).map(({ lines }: Paragraph) =>
      lines[0].words.map(({ text }) => text).join(' '),
    )
  const rows = [50, 70, 90].flatMap((y) => [word('甲', 0, y), word('乙', 100, y), word('丙', 300, y)])
  expect(read(...rows, word('表', 150, 30), word('日', 200, 73))).toEqual(['表', '甲 乙 丙', '甲 乙 日 丙', '甲 乙 丙'])
  expect(read(...rows, word('另一栏的文字另一栏的文字', 400, 50))).toHaveLength(4)
})

test('Word gets a table between the texts above and below it, also where these were written first', async () => {
  const document = await PDFDocument.create()
  const page = document.addPage([400, 600])
  const draw = (text: string, x: number, y: number) => page.drawText(text, { x, y, size: 10 })
  draw('below', 40, 380)
  draw('above', 40, 520)
  page.drawRectangle({ x: 40, y: 480, width: 300, height: 20, color: rgb(0.8, 0.9, 1) })
  for (const y of [400, 440, 480, 500]) page.drawLine({ start: { x: 40, y }, end: { x: 340, y } })
  for (const [x, end] of [
    [40, 500],
    [140, 500],
    [240, 480],
    [340, 500],
  ] as const)
    page.drawLine({ start: { x, y: 400 }, end: { x, y: end } })
  for (const [x, y] of [
    [50, 486],
    [150, 486],
    [50, 460],
    [150, 460],
    [250, 460],
    [50, 420],
    [250, 420],
  ] as const)
    draw(`${x} ${y}`, x, y)
  draw('more', 50, 446)
  const parts = unzipSync(await writeWord(await readPages(await document.save(), new Map())))
  const xml = strFromU8(parts['word/document.xml'] ?? new Uint8Array())
  const marked = xml.replaceAll('</w:p>', ' ').replaceAll('</w:tc>', '|').replaceAll('</w:tr>', '/')
  expect(marked.replace(/<[^>]+>/g, '').trim()).toBe(
    'above  50 486 |150 486 |/50 460 more |150 460 |250 460 |/50 420 | |250 420 |/below',
  )
  expect(xml).toMatch(/50 486.*<w:gridSpan w:val="2"\/>.*<w:shd w:fill="cce6ff" w:val="clear"\/>.*150 486/)
})
