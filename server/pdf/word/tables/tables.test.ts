import {
  clip,
  degrees,
  endPath,
  PDFDocument,
  popGraphicsState,
  pushGraphicsState,
  rectangle,
  rgb,
} from '@cantoo/pdf-lib'
import { strFromU8, unzipSync } from 'fflate'
import { expect, test } from 'vitest'
import { linesOf } from '../paragraphs/lines_of_words'
import { type Paragraph, paragraphsIn } from '../paragraphs/paragraphs'
import { withWholeRows } from '../paragraphs/whole_rows'
import { readPages } from '../read_pages'
import type { Words } from '../words'
import { writeWord } from '../write_word'
import type { Drawn, DrawnRule } from './drawn_lines'
import { withTables } from './tables'
import { withTiles } from './tiles'

const word = (text: string, x: number, y: number): Words => ({
  text,
  x,
  y,
  width: 10 * text.length,
  size: 10,
  font: '',
})
const thin = { thickness: 1, colour: '000000' }
const level = (at: number, from: number, to: number): DrawnRule => ({ ...thin, isLevel: true, at, from, to })
const upright = (at: number, from: number, to: number): DrawnRule => ({ ...thin, isLevel: false, at, from, to })
const box = (left: number, top: number, right: number, bottom: number) => [
  ...[top, bottom].map((at) => level(at, left, right)),
  ...[left, right].map((at) => upright(at, top, bottom)),
]
const grid = [...box(0, 0, 200, 60), level(20, 0, 200), level(40, 0, 200), upright(100, 0, 60)]
const texts = [word('甲', 10, 15), word('乙', 110, 15), word('丙', 10, 35), word('丁', 110, 35)]
const curve = { left: 10, top: 5, right: 190, bottom: 55 }

test.each<
  [what: string, rules: readonly DrawnRule[], words: readonly Words[], cells: string, others?: Drawn['others']]
>([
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
    [{ ...word('甲乙 丙', 75, 15), width: 60, gaps: [{ at: 2, from: 95, to: 105 }] }, ...texts.slice(2)],
    '甲乙 0,0|丙 1,0|丙 0,1|丁 1,1',
  ],
  [
    'rows without lines',
    [...box(0, 0, 200, 60), upright(100, 0, 60)],
    [15, 35, 55].flatMap((y) => [word('甲', 10, y), word('乙', 110, y)]),
    '甲 0,0|乙 1,0|甲 0,1|乙 1,1|甲 0,2|乙 1,2',
  ],
  [
    'a text that runs out of its cell',
    grid,
    [{ ...word('甲乙 丙丁戊己', 2, 15), width: 130, gaps: [] }, word('乙', 110, 35), word('丙', 10, 55)],
    '甲乙 丙丁戊己 0,0|乙 1,1|丙 0,2',
  ],
  [
    'a number that runs out to the left',
    grid,
    [{ ...word('123456', 68, 15), width: 130 }, word('乙', 110, 35), word('丙', 10, 55)],
    '123456 1,0|乙 1,1|丙 0,2',
  ],
  [
    'wrapped texts, which are written as a whole',
    [...box(0, 0, 200, 60), upright(100, 0, 60)],
    [10, 110].flatMap((x) => [15, 35, 55].map((y) => word('甲', x, y))),
    '甲 0,0|甲 0,0|甲 0,0|甲 1,0|甲 1,0|甲 1,0',
  ],
  [
    'an invoice, whose amounts were written as a whole, with its sum further down',
    [...box(0, 0, 200, 100), upright(100, 0, 100)],
    [
      ...[word('甲甲甲甲甲甲甲甲甲', 5, 15), word('甲甲', 5, 29), word('乙', 5, 43), word('合计', 40, 95)],
      ...[word('12.50', 110, 15), word('¥1,003', 110, 43), word('9%', 110, 95)],
    ],
    '甲甲甲甲甲甲甲甲甲 0,0|甲甲 0,0|乙 0,1|合计 0,2|12.50 1,0|¥1,003 1,1|9% 1,2',
  ],
  [
    'a list with a single entry',
    [...box(0, 0, 200, 20), upright(100, 0, 20)],
    [word('甲', 10, 15), word('乙', 110, 15)],
    '甲 0,0|乙 1,0',
  ],
  ['a frame with an underline', [...box(0, 0, 200, 60), level(18, 10, 50)], texts, ''],
  [
    'boxes of a diagram',
    [0, 120, 240].flatMap((x) => [...box(x, 0, x + 80, 40), level(20, x + 80, x + 120)]),
    texts,
    '',
  ],
  [
    'a text in two columns with a title',
    [...box(0, 0, 200, 400), level(20, 0, 200), upright(100, 20, 400)],
    [word('甲', 10, 15), word('乙', 10, 35), word('丙', 110, 35), word('丁', 110, 55)],
    '',
  ],
  [
    'names with lines to write on behind them',
    [],
    [15, 35, 55, 75].flatMap((y) => [
      ...[word('甲方：', 0, y), word('______', 40, y)],
      ...[word('乙方：', 200, y), word('______', 240, y)],
    ]),
    '',
  ],
  ['texts at any height', grid, [word('甲', 10, 8), word('乙', 110, 18), word('丙', 10, 28), word('丁', 110, 38)], ''],
  ['a plot', grid, texts, '', [curve, curve, curve]],
  [
    'a grid to write characters in',
    [0, 20, 40, 60].flatMap((at) => [level(at, 0, 60), upright(at, 0, 60)]),
    [word('永', 5, 14)],
    '永 0,0',
  ],
  [
    'squares with dashed crosses',
    [
      ...[0, 30, 60].flatMap((at) => [level(at, 0, 60), upright(at, 0, 60)]),
      ...[15, 45].flatMap((at) => [level(at, 0, 60), upright(at, 0, 60)].map((rule) => ({ ...rule, isDashed: true }))),
    ],
    [{ ...word('永', 5, 22), width: 20, size: 20 }],
    '永 0,0',
  ],
  [
    'a frame with lines to write on',
    [...box(0, 0, 200, 100), level(40, 10, 190), level(70, 10, 190)],
    [word('答：', 10, 15), word('日', 10, 65)],
    '答： 0,0|日 0,1',
  ],
  [
    'an invoice whose goods have no lines between them',
    [...box(0, 0, 400, 200), level(30, 0, 400), level(170, 0, 400), upright(100, 0, 30), upright(100, 170, 200)],
    [
      ...[word('买方', 10, 20), word('甲', 110, 20), word('总额', 10, 190), word('九', 110, 190)],
      ...[50, 70, 90].flatMap((y) => [10, 110, 210, 310].map((x) => word('己己', x, y))),
      ...[word('合计', 10, 165), word('12', 310, 165)],
    ],
    '买方 0,0|甲 1,0|总额 0,2|九 1,2|己己 0,0|己己 1,0|己己 2,0|己己 3,0|己己 0,1|己己 1,1|己己 2,1|己己 3,1|己己 0,2|己己 1,2|己己 2,2|己己 3,2|合计 0,3|12 3,3',
  ],
  [
    'a table with three lines beside a list, whose titles the reader joined',
    [0, 20, 60].map((y) => level(y, 200, 400)),
    [
      ...[word('甲甲', 10, 15), word('乙乙', 10, 35), word('丙丙', 10, 55)],
      { ...word('年龄 人数', 205, 15), width: 110, gaps: [{ at: 2, from: 245, to: 280 }] },
      ...[35, 55].flatMap((y) => [word('六十', 205, y), word('71', 290, y)]),
    ],
    '年龄 0,0|人数 1,0|六十 0,1|71 1,1|六十 0,2|71 1,2',
  ],
  [
    'a table with three lines whose last column has a title only',
    [0, 20, 60].map((y) => level(y, 0, 400)),
    [
      ...[word('项目', 5, 15), word('单位', 150, 15), word('提示', 300, 15)],
      ...[35, 55].flatMap((y) => [word('身高', 5, y), word('厘米', 150, y)]),
    ],
    '项目 0,0|单位 1,0|提示 2,0|身高 0,1|厘米 1,1|身高 0,2|厘米 1,2',
  ],
  ['an empty grid', grid, texts.slice(0, 1), ''],
])('the cells of %s', (_, rules, words, cells, others = []) => {
  const found = withTables(words, { rules: [...rules], grounds: [], others, rounded: [] }).words.filter(
    ({ cell }) => cell,
  )
  expect(found.map(({ text, cell }) => `${text} ${cell?.column},${cell?.row}`).join('|')).toBe(cells)
})

test('two lists side by side, one longer than the other, are tables of their own', () => {
  const list = (x: number, names: string) =>
    [...names].flatMap((name, at) => [word(`${name}鱼`, x, 100 + 20 * at), word('28元', x + 130, 100 + 20 * at)])
  const { tables } = withTables([...list(40, '甲乙丙'), ...list(260, '丁戊己庚辛')], {
    rules: [],
    grounds: [],
    others: [],
    rounded: [],
  })
  expect(tables.map(({ xs, ys }) => [xs.length - 1, ys.length - 1])).toEqual([
    [2, 3],
    [2, 5],
  ])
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

test('a text on one line stays on one line: its column is wider, its margins and letters are narrower', async () => {
  const rowsOf = async (name: string, pageWidth: number) => {
    const words = [word(name, 2, 15), { ...word('+17.5%', 41, 15), width: 28 }, word('甲', 2, 35), word('1', 60, 35)]
    const rules = [...box(0, 0, 70, 40), level(20, 0, 70), upright(40, 0, 40)]
    const found = withTables(words, { rules, grounds: [], others: [], rounded: [] })
    const parts = unzipSync(await writeWord([{ width: pageWidth, height: 200, pictures: [], ...found }]))
    return strFromU8(parts['word/document.xml'] ?? new Uint8Array())
  }
  const widths = /<w:gridCol w:w="(\d+)"\/><w:gridCol w:w="(\d+)"\/>/
  const [, first, second] = widths.exec(await rowsOf('姓名', 70)) ?? []
  expect(Number(second)).toBeGreaterThan(750)
  expect(Number(first) + Number(second)).toBe(1400)
  expect(await rowsOf('姓名姓名', 70)).toMatch(/<w:tcMar>.*<w:w w:val="\d\d"\/>.*\+17\.5%/)
})

test('a wrapped text keeps its distance from the border, where a mark hangs out behind its line', async () => {
  const texts = [word('特长', 5, 15), word('会弹琴，会手工、', 45, 15), word('会唱歌。', 45, 28)]
  const words = [...texts, word('姓名', 5, 55), word('白鹭', 45, 55)]
  const rules = [...box(0, 0, 120, 60), level(40, 0, 120), upright(40, 0, 60)]
  const found = withTables(words, { rules, grounds: [], others: [], rounded: [] })
  const parts = unzipSync(await writeWord([{ width: 120, height: 200, pictures: [], ...found }]))
  const xml = strFromU8(parts['word/document.xml'] ?? new Uint8Array())
  expect(xml).toContain('会弹琴，会手工、会唱歌。')
  expect(xml).not.toMatch(/<w:tcMar>|<w:w /)
})

test('prices beside an article stand at their places, also where all lines end together', async () => {
  const rows = [0, 1, 2].flatMap((row) => [
    ...(row === 1 ? [] : [word('挂画', 5 + 10 * row, 15 + 20 * row)]),
    ...[word('128', 100, 15 + 20 * row), word('256', 165, 15 + 20 * row)],
  ])
  const rules = [...box(0, 0, 200, 60), level(20, 0, 200), level(40, 0, 200)]
  const found = withTables(rows, { rules, grounds: [], others: [], rounded: [] })
  const parts = unzipSync(await writeWord([{ width: 200, height: 200, pictures: [], ...found }]))
  const xml = strFromU8(parts['word/document.xml'] ?? new Uint8Array())
  const indents = xml
    .split('</w:p>')
    .flatMap((line) => (line.includes('128') ? [/w:left="(\d+)"/.exec(line)?.[1]] : []))
  expect(indents.map(Number)).toEqual([expect.any(Number), 1900, expect.any(Number)])
})

test('Word gets a table within a cell, and the frame of a page at its borders', async () => {
  const document = await PDFDocument.create()
  const page = document.addPage([400, 600])
  const frame = (x: number, y: number, width: number, height: number) =>
    page.drawRectangle({ x, y, width, height, borderWidth: 1, borderColor: rgb(0, 0, 0) })
  const draw = (text: string, x: number, y: number) => page.drawText(text, { x, y, size: 10 })
  frame(20, 20, 360, 560)
  for (const [x, width] of [
    [50, 60],
    [110, 240],
  ] as const)
    frame(x, 300, width, 200)
  draw('Family', 55, 480)
  draw('Names:', 115, 480)
  for (const x of [120, 220]) for (const y of [420, 440]) frame(x, y, 100, 20)
  for (const x of [125, 225]) for (const y of [426, 446]) draw(`${x} ${y}`, x, y)
  const parts = unzipSync(await writeWord(await readPages(await document.save(), new Map())))
  const xml = strFromU8(parts['word/document.xml'] ?? new Uint8Array())
  expect(xml).toMatch(/Family.*Names:.*<w:tbl>.*125 446.*225 446.*125 426.*225 426.*<\/w:tbl><w:p>.*<\/w:tbl>/)
  expect(xml).toMatch(/<w:pgBorders w:display="allPages" w:offsetFrom="page"><w:top w:val="single".*?w:space="20"\/>/)
})

test('cells have the borders, grounds and colours of the page, a table on its side turns the page', async () => {
  const document = await PDFDocument.create()
  const page = document.addPage([400, 600])
  const [red, navy, white] = [rgb(1, 0, 0), rgb(0, 0, 0.5), rgb(1, 1, 1)]
  // Some programs paint the whole page, and cut all but a cell away.
  page.pushOperators(pushGraphicsState(), rectangle(40, 480, 300, 20), clip(), endPath())
  page.drawRectangle({ x: 0, y: 0, width: 400, height: 600, color: navy })
  page.pushOperators(popGraphicsState())
  for (const y of [460, 480, 500]) page.drawLine({ start: { x: 40, y }, end: { x: 340, y }, thickness: 2, color: red })
  for (const x of [40, 190, 340]) page.drawLine({ start: { x, y: 460 }, end: { x, y: x === 190 ? 480 : 500 } })
  for (const x of [45, 195]) page.drawText('Head', { x, y: 486, size: 10, color: white })
  for (const x of [45, 195]) page.drawText('text', { x, y: 466, size: 10 })
  const side = document.addPage([400, 600])
  for (const x of [100, 120, 140]) side.drawLine({ start: { x, y: 50 }, end: { x, y: 450 } })
  for (const y of [50, 250, 450]) side.drawLine({ start: { x: 100, y }, end: { x: 140, y } })
  for (const x of [115, 135])
    for (const y of [55, 255]) side.drawText(`what stands here: ${x} ${y}`, { x, y, size: 10, rotate: degrees(90) })
  const parts = unzipSync(await writeWord(await readPages(await document.save(), new Map())))
  const xml = strFromU8(parts['word/document.xml'] ?? new Uint8Array())
  const [head = '', text = ''] = xml.split('</w:tr>')
  expect(head).toMatch(
    /<w:bottom w:val="single" w:color="ff0000" w:sz="16"\/>.*w:fill="000080".*<w:color w:val="ffffff"\/>/,
  )
  expect(head.match(/<w:tc>/g)).toHaveLength(2)
  expect(text).toMatch(/<w:left w:val="single" w:color="000000" w:sz="8"\/>/)
  expect(text).not.toContain('w:fill')
  expect(xml).toMatch(
    /115 55.*<\/w:tc>.*115 255.*<\/w:tr>.*135 55.*<w:pgSz w:w="12000" w:h="8000" w:orient="landscape"\/>/,
  )
})

test.each<[what: string, words: readonly Words[], cells: string]>([
  [
    'a sheet whose wrapped text was written last',
    [
      ...[word('0', 10, 15), word('乙', 110, 15), word('丙', 210, 15), word('1', 10, 35), word('乙', 110, 35)],
      ...[word('2', 10, 75), word('乙', 110, 75), word('丁', 210, 75)],
      ...[word('甲乙丙丁', 210, 35), word('戊己庚', 210, 47)],
    ],
    '0 0,0|乙 1,0|丙 2,0|1 0,1|乙 1,1|2 0,2|乙 1,2|丁 2,2|甲乙丙丁 2,1|戊己庚 2,1',
  ],
  [
    'cells that stand between two rows',
    [
      ...[word('甲', 110, 15), word('乙', 210, 15), word('丙', 10, 23), word('丁', 110, 31), word('戊', 210, 31)],
      ...[47, 63, 79].flatMap((y) => [10, 110, 210].map((x) => word('己', x, y))),
    ],
    '甲 1,0|乙 2,0|丙 0,0|丁 1,1|戊 2,1|己 0,2|己 1,2|己 2,2|己 0,3|己 1,3|己 2,3|己 0,4|己 1,4|己 2,4',
  ],
  [
    'a sheet whose columns the reader joined',
    [15, 35, 55].flatMap((y) => [
      { ...word('甲甲 乙乙', 10, y), width: 45, gaps: [{ at: 2, from: 30, to: 35 }] },
      word('丙丙', 110, y),
    ]),
    '甲甲 0,0|乙乙 1,0|丙丙 2,0|甲甲 0,1|乙乙 1,1|丙丙 2,1|甲甲 0,2|乙乙 1,2|丙丙 2,2',
  ],
  [
    'a sheet below the header of its page',
    [
      ...[word('表 1', 0, 15), word('甲乙', 60, 15), word('9', 300, 15)],
      ...[51, 67, 83].flatMap((y) => [10, 110, 210].map((x) => word('己己', x, y))),
    ],
    '己己 0,0|己己 1,0|己己 2,0|己己 0,1|己己 1,1|己己 2,1|己己 0,2|己己 1,2|己己 2,2',
  ],
  [
    'a sheet in the second column of a page',
    [
      ...[15, 31, 47, 63, 79, 95, 111, 127].map((y) => word('甲乙丙丁戊己庚辛壬癸子丑寅卯辰巳', 10, y)),
      ...[15, 31, 47].flatMap((y) => [210, 270, 330].map((x) => word('己己', x, y))),
      word('甲乙丙丁戊己庚辛壬癸子丑寅卯辰巳', 210, 95),
    ],
    '己己 0,0|己己 1,0|己己 2,0|己己 0,1|己己 1,1|己己 2,1|己己 0,2|己己 1,2|己己 2,2',
  ],
  [
    'a rule with its premises in the middle of each line',
    [
      ...[word('己己', 50, 15), word('己己己', 87, 15), word('己己', 133, 15)],
      ...[word('己己己', 40, 31), word('己己', 93, 31), word('己己己己', 124, 31)],
      ...[word('己己己己', 44, 47), word('己己己', 102, 47), word('己己己', 142, 47)],
    ],
    '',
  ],
  [
    'a form, whose texts may stand anywhere behind their labels',
    [
      ...[word('姓名', 10, 15), word('性别', 110, 15), word('出生日期', 10, 35), word('电话', 110, 35)],
      ...[word('住址', 10, 55), word('备注', 10, 75), word('请用黑色笔填写', 90, 75)],
    ],
    '姓名 0,0|性别 1,0|出生日期 0,1|电话 1,1|住址 0,2|备注 0,3|请用黑色笔填写 1,3',
  ],
  [
    'a sheet between lines that tell what it is about',
    [
      ...[word('姓名：甲', 10, 15), word('日期：乙', 110, 15), word('单位：元', 210, 15)],
      ...[31, 47, 63].flatMap((y) => [10, 110, 210].map((x) => word('己己', x, y))),
      ...[word('甲乙', 10, 79), word('第 1 页', 110, 79)],
    ],
    '己己 0,0|己己 1,0|己己 2,0|己己 0,1|己己 1,1|己己 2,1|己己 0,2|己己 1,2|己己 2,2',
  ],
  [
    'a list with names in two languages, which have fonts of their own',
    [15, 35, 55].flatMap((y) => [word('甲乙', 10, y), word('ab cd', 32.5, y), word('¥9', 210, y)]),
    '甲乙 0,0|ab cd 0,0|¥9 1,0|甲乙 0,1|ab cd 0,1|¥9 1,1|甲乙 0,2|ab cd 0,2|¥9 1,2',
  ],
  [
    'a sheet with a heading that is nearly as wide as its column',
    [
      ...[15, 31, 47].flatMap((y) => [10, 110, 210].map((x) => word('己己', x, y))),
      ...[word('甲甲甲：', 10, 63), ...[10, 110, 210].map((x) => word('己己己己', x, 79))],
    ],
    '己己 0,0|己己 1,0|己己 2,0|己己 0,1|己己 1,1|己己 2,1|己己 0,2|己己 1,2|己己 2,2|甲甲甲： 0,3|己己己己 0,4|己己己己 1,4|己己己己 2,4',
  ],
  [
    'a sheet whose first column was written behind all others',
    [
      ...[15, 31, 47].flatMap((y) => [110, 210, 310].map((x) => word('己', x, y))),
      ...[15, 31, 47].map((y) => word('甲', 10, y)),
    ],
    '己 1,0|己 2,0|己 3,0|己 1,1|己 2,1|己 3,1|己 1,2|己 2,2|己 3,2|甲 0,0|甲 0,1|甲 0,2',
  ],
  [
    'a list whose last name nearly reaches its text',
    [
      ...[15, 35, 55].flatMap((y) => [word('己己', 10, y), word('甲乙', 110, y)]),
      ...[word('己己己己己己己己', 10, 75), word('甲乙', 110, 75)],
    ],
    '己己 0,0|甲乙 1,0|己己 0,1|甲乙 1,1|己己 0,2|甲乙 1,2|己己己己己己己己 0,3|甲乙 1,3',
  ],
  ['a list of books', [15, 35, 55].flatMap((y) => [word('[Ab]', 10, y), word('甲乙丙丁戊己', 110, y)]), ''],
  ['a text in columns', [10, 110, 210].flatMap((x) => [15, 35, 55].map((y) => word('甲乙', x, y))), ''],
  [
    'a list of contents',
    [15, 35, 55, 75].flatMap((y, row) => [word(`${row}`, 10, y), word('甲乙丙', 50, y), word(`${3 * row}`, 210, y)]),
    '',
  ],
  [
    'code below titles in another font',
    [15, 35, 55].flatMap((y) =>
      [10, 110, 210].map((x) => ({ ...word('ab', x, y), font: y === 15 ? 'Times' : 'Courier' })),
    ),
    'ab 0,0|ab 1,0|ab 2,0|ab 0,1|ab 1,1|ab 2,1|ab 0,2|ab 1,2|ab 2,2',
  ],
  ['code', [15, 35, 55].flatMap((y) => [10, 110, 210].map((x) => ({ ...word('a', x, y), font: 'Courier' }))), ''],
  [
    'figures below a line of code',
    [
      { ...word('print(a)', 10, 10), width: 80 },
      ...[35, 55, 75].flatMap((y) => [10, 110, 210].map((x) => word('12', x, y))),
    ],
    '',
  ],
  [
    'a sheet that reaches into a plot, which was written later',
    [
      ...[15, 35, 55].flatMap((y) => [word('己', 10, y), word('己', 110, y), word(y > 15 ? '甲乙丙丁' : '己', 210, y)]),
      word('戊', 235, 15),
    ],
    '',
  ],
  [
    'a list of commands, whose words have one length',
    [15, 35, 55].flatMap((y) => [
      { ...word('git push', 10, y), width: 48, font: 'Courier', gaps: [{ at: 3, from: 28, to: 34 }] },
      word('甲乙', 110, y),
    ]),
    'git push 0,0|甲乙 1,0|git push 0,1|甲乙 1,1|git push 0,2|甲乙 1,2',
  ],
  [
    'the source of a table',
    [15, 35, 55].flatMap((y) => [word('甲乙', 10, y), word('&', 110, y), word('丙丁', 210, y)]),
    '',
  ],
  [
    'examples with their letters',
    [
      word('(7)', 10, 15),
      ...['a', 'b', 'c', 'd'].flatMap((letter, at) => [
        word(`${letter}.`, 110, 15 + 16 * at),
        word('甲乙', 210, 15 + 16 * at),
      ]),
      word('丙丁', 310, 63),
    ],
    '',
  ],
  [
    'questions with their answers below them',
    [
      ...[word('1.', 10, 15), word('甲乙丙', 110, 15), word('丁', 210, 15)],
      ...[55, 95].flatMap((y) => [word('2.', 10, y), word('甲乙丙', 110, y)]),
      ...[35, 75, 115].flatMap((y) => [110, 210, 310].map((x) => word('A.己己', x, y))),
    ].sort((a, b) => a.y - b.y),
    '',
  ],
  ['an index', [15, 35, 55].flatMap((y) => [10, 110, 210].map((x) => word(`${x + y},`, x, y))), ''],
  ['equations', [15, 35, 55].flatMap((y) => [word('2a', 10, y), word('=', 110, y), word('b2', 210, y)]), ''],
  [
    'numbered formulas',
    [15, 35, 55].flatMap((y) => [word('a+b', 10, y), word('b+a', 110, y), word(`(${y})`, 210, y)]),
    '',
  ],
  [
    'answer sheets',
    [15, 35, 55].flatMap((y) => [word('12', 10, y), word('A', 110, y), word('B', 210, y), word('C', 310, y)]),
    '',
  ],
  [
    'a sheet between its title and a text',
    [
      ...[word('表 1', 10, 17), word('甲乙', 110, 17)],
      ...[35, 51, 67].flatMap((y) => [10, 110, 210].map((x) => word('己', x, y))),
      ...[word('甲乙丙丁戊己庚辛壬癸子', 10, 83), word('丑寅卯', 130, 83)],
    ],
    '己 0,0|己 1,0|己 2,0|己 0,1|己 1,1|己 2,1|己 0,2|己 1,2|己 2,2',
  ],
  [
    'a sheet below wide labels, with a title above nothing',
    [
      ...[word('账', 10, 15), word('号：甲乙', 40, 15), word('币', 210, 15), word('种：丙', 240, 15)],
      ...['甲乙', '丙丁', '戊己', '庚辛'].map((title, at) => word(title, 10 + 100 * at, 35)),
      ...[55, 75, 95].flatMap((y) => [10, 110, 310].map((x) => word('己', x, y))),
    ],
    '甲乙 0,0|丙丁 1,0|戊己 2,0|庚辛 3,0|己 0,1|己 1,1|己 3,1|己 0,2|己 1,2|己 3,2|己 0,3|己 1,3|己 3,3',
  ],
  [
    'a list beside a text, of which one price was written last,',
    [
      ...[15, 35, 55].map((y) => word('甲乙丙丁戊己庚辛壬癸子丑寅卯', 10, y)),
      ...[15, 35, 55].flatMap((y) => [230, y === 35 ? 390 : 300, y === 35 ? 300 : 390].map((x) => word('己', x, y))),
    ],
    '己 0,0|己 1,0|己 2,0|己 0,1|己 2,1|己 1,1|己 0,2|己 1,2|己 2,2',
  ],
  [
    'sums below headings, four and three in a row',
    [
      { ...word('一、口算', 10, 15), isBold: true },
      ...[30, 48, 66, 84, 102].flatMap((y) => [10, 110, 210, 310].map((x) => word('12+3=', x, y))),
      { ...word('二、比较', 10, 120), isBold: true },
      ...[135, 153, 171].flatMap((y) => [10, 150, 290].map((x) => word('12 ○ 3', x, y))),
    ],
    [
      ...[0, 1, 2, 3, 4].flatMap((row) => [0, 1, 2, 3].map((column) => `12+3= ${column},${row}`)),
      ...[0, 1, 2].flatMap((row) => [0, 1, 2].map((column) => `12 ○ 3 ${column},${row}`)),
    ].join('|'),
  ],
  [
    'sums above an exercise with room for answers in brackets',
    [
      ...[15, 33, 51, 69].flatMap((y) => [10, 110, 210].map((x) => word('12+3=', x, y))),
      ...[word('二、填一填', 10, 87), word('1.3千米=(', 10, 103), word(')米,5千克=(', 110, 103), word(')克', 210, 103)],
    ],
    [0, 1, 2, 3].flatMap((row) => [0, 1, 2].map((column) => `12+3= ${column},${row}`)).join('|'),
  ],
])('the cells of %s without lines', (_, words, cells) => {
  const found = withTables(words, { rules: [], grounds: [], others: [], rounded: [] }).words.filter(({ cell }) => cell)
  expect(found.map(({ text, cell }) => `${text} ${cell?.column},${cell?.row}`).join('|')).toBe(cells)
})

test('a table without upright lines is as wide as its lines, with texts in the middle of their columns', () => {
  const columns = [5, 105, 205, 305]
  const lines = [20, 40, 60, 80].map((y) => level(y, 5, 305))
  const words = ['甲乙丙', '丁戊', '己', '庚辛壬癸'].flatMap((text, row) =>
    columns.slice(1).map((end) => word(text, end - 50 - 5 * text.length, 15 + 20 * row)),
  )
  const [table] = withTables(words, { rules: lines, grounds: [], others: [], rounded: [] }).tables
  expect(table?.xs.map(Math.round)).toEqual(columns)
})

test('a bar between two tables with lines of one width belongs to neither', () => {
  const row = (y: number) => [5, 105, 205].map((x) => word('甲乙', x, y))
  const bar = { left: 0, top: 110, right: 300, bottom: 130, colour: '008060' }
  const { words } = withTables(
    [
      ...[15, 35, 55, 75, 95].flatMap(row),
      word('血糖', 5, 125),
      word('何静', 255, 125),
      ...[145, 165, 185].flatMap(row),
    ],
    {
      rules: [20, 40, 60, 80, 100, 150, 170, 190].map((y) => level(y, 0, 300)),
      grounds: [bar],
      others: [],
      rounded: [],
    },
  )
  expect(words.filter(({ cell }) => !cell).map(({ text }) => text)).toEqual(['血糖', '何静'])
})

test('titles on a ground close above a table are its first row', () => {
  const rules = [...box(0, 20, 200, 60), level(40, 0, 200), upright(100, 20, 60)]
  const grounds = [0, 100].map((left) => ({ left, top: 0, right: left + 100, bottom: 20, colour: 'aaccee' }))
  const { words, tables } = withTables([...texts, word('戊', 10, 55), word('己', 110, 55)], {
    rules,
    grounds,
    others: [],
    rounded: [],
  })
  expect(words.map(({ text, cell }) => `${text} ${cell?.column},${cell?.row}`).join('|')).toBe(
    '甲 0,0|乙 1,0|丙 0,1|丁 1,1|戊 0,2|己 1,2',
  )
  expect([...(tables[0]?.looks.values() ?? [])].filter(({ ground }) => ground)).toHaveLength(2)
})

test('coloured boxes with a little room between them are a table with grounds, whatever their corners', () => {
  const tile = (column: number, row: number, columns = 1) => {
    const [left, top] = [64 * column, 24 * row]
    return { left, top, right: left + 64 * columns - 4, bottom: top + 20, colour: 'aaccee' }
  }
  const tiles = [tile(0, 0), tile(1, 0, 2), ...[1, 2].flatMap((row) => [0, 1, 2].map((column) => tile(column, row)))]
  const words = tiles.map(({ left, bottom }) => word('甲', left + 10, bottom - 5))
  const drawn = { rules: [], grounds: tiles.slice(0, 4), others: [], rounded: tiles.slice(4) }
  const [table] = withTables(words, withTiles(drawn, words)).tables
  expect(table?.cells.map(({ column, row, columns }) => [column, row, columns])).toEqual([
    ...[
      [0, 0, 1],
      [1, 0, 2],
    ],
    ...[1, 2].flatMap((row) => [0, 1, 2].map((column) => [column, row, 1])),
  ])
  expect([...(table?.looks.values() ?? [])].map(({ ground }) => ground)).toEqual(tiles.map(({ colour }) => colour))
})
