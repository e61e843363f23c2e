import { expect, test } from 'vitest'
import { figuresIn } from './find_figures'
import type { Shape } from './shapes'

const size = 10
const word = (text: string, x: number, y: number, colour?: string) => {
  return { text, x, y, width: size * text.length, size, font: '', colour }
}
const shape = (left: number, top: number, right: number, bottom: number, looks: Partial<Shape> = {}): Shape => {
  return { left, top, right, bottom, isPlain: true, isFilled: true, colour: '#cc0000', path: 0, ...looks }
}
const curve = { isPlain: false, isFilled: false }
const sentence = '会议由总经理主持，各部门负责人依次汇报上半年的工作情况。'
const bars = [0, 1, 2].map((at) => shape(120 + 60 * at, 250 - 30 * at, 150 + 60 * at, 300))
const boxes = [0, 1, 2].map((at) => shape(100 + 90 * at, 200, 170 + 90 * at, 220, { isFilled: false }))
const names = ['研发部', '市场部', '财务部'].map((name, at) => word(name, 120 + 90 * at, 214))
const squares = Array.from({ length: 200 }, (_, at) => {
  const [x, y] = [100 + 4 * (at % 20), 100 + 8 * Math.floor(at / 20) + 4 * (at % 2)]
  return shape(x, y, x + 4, y + 4)
})

test.each([
  [
    'a chart with its axis and labels, but without the text around it',
    [...bars, shape(110, 300, 320, 300.5)],
    [word(sentence, 60, 150), ...['一月', '二月', '三月'].map((text, at) => word(text, 125 + 60 * at, 313))],
    [[110, 190, 320, 315]],
  ],
  [
    'a chart with its long title in their frame',
    [
      shape(100, 100, 400, 300, { isFilled: false }),
      ...[160, 180, 200, 220, 240, 260, 280].map((top) => shape(120, top, 380, top + 0.5)),
      shape(130, 165, 370, 270, curve),
    ],
    [word('上半年销售总额与去年同期对比情况', 170, 130), word('一月', 140, 294)],
    [[100, 100, 400, 300]],
  ],
  [
    'boxes that lines connect',
    [...boxes, shape(170, 210, 190, 210.5), shape(260, 210, 280, 210.5)],
    names,
    [[100, 200, 350, 220]],
  ],
  ['no cells of a table', boxes.map((box) => ({ ...box, right: box.left + 90 })), names, []],
  [
    'no rows of a table whose columns have empty cells',
    [200, 230, 260].flatMap((top) => [
      ...[shape(100, top, 200, top + 15), shape(200, top, 300, top + 15)],
      ...[shape(300, top, 360, top + 15), shape(360, top, 400, top + 15)],
    ]),
    [200, 230, 260].flatMap((top) => [word('23.50', 140, top + 12), word('6,294.77', 210, top + 12)]),
    [],
  ],
  [
    'no frame with sentences, and no line under a heading',
    [shape(60, 100, 400, 200), shape(60, 90, 400, 90.5)],
    [word(sentence, 70, 130), word(sentence, 70, 150)],
    [],
  ],
  [
    'no boxes with texts below and beside each other',
    [shape(90, 190, 360, 290, curve)],
    [0, 1, 2].flatMap((row) => names.map((name) => ({ ...name, y: name.y + 30 * row }))),
    [],
  ],
  [
    'a number line with its numbers',
    [shape(100, 200, 300, 200.5), ...[120, 180, 240].map((x) => shape(x, 196, x + 0.5, 200))],
    [word(sentence, 60, 150), ...['0', '1', '2'].map((text, at) => word(text, 115 + 60 * at, 212))],
    [[100, 196, 300, 214]],
  ],
  [
    'a grid to draw in with the numbers of its axes',
    [0, 1, 2, 3, 4].flatMap((at) => [
      shape(100, 200 + 20 * at, 180, 200.5 + 20 * at),
      shape(100 + 20 * at, 200, 100.5 + 20 * at, 280.5),
    ]),
    ['0', '1', '2', '3', '4'].map((text, at) => word(text, 95 + 20 * at, 292)),
    [[95, 200, 185, 294]],
  ],
  [
    'a chart with the legend that stands apart from it',
    [shape(100, 200, 200, 300, curve), shape(260, 240, 268, 248), shape(260, 260, 268, 268, { colour: '#0000cc' })],
    [word('水果', 272, 248), word('蔬菜', 272, 268)],
    [[100, 200, 292, 300]],
  ],
  [
    'a circle with a share that stands apart from its part',
    [shape(100, 200, 200, 300, curve)],
    [word('7%', 130, 190)],
    [[100, 182, 200, 300]],
  ],
  [
    'moons in a row, without the name below each',
    [0, 150, 300, 450].map((x) => shape(60 + x, 200, 150 + x, 290, curve)),
    [0, 150, 300, 450].map((x) => word('满月', 95 + x, 312)),
    [0, 150, 300, 450].map((x) => [60 + x, 200, 150 + x, 290]),
  ],
  [
    'bars that show skills, without their names',
    [shape(100, 200, 200, 206, { colour: '#cccccc' }), shape(100, 200, 160, 206)],
    [word('数据分析', 100, 195)],
    [[100, 200, 200, 206]],
  ],
  [
    'a cross beside a name, which stays a text',
    [shape(60, 50, 84, 58), shape(68, 42, 76, 66)],
    [word('康宁医院', 86, 60)],
    [[60, 42, 84, 66]],
  ],
  ['a logo beside a name', [shape(60, 40, 90, 70, curve)], [word('山川设计工作室', 100, 60)], [[60, 40, 90, 70]]],
  [
    'a drawing with the numbered names of its parts',
    [shape(200, 200, 300, 300, curve), shape(180, 250, 200, 250.5, { isFilled: false })],
    [word(sentence, 60, 150), word('①壶嘴', 148, 253), word('②手柄', 304, 223)],
    [[148, 200, 334, 300]],
  ],
  [
    'an arrow of an equation with its conditions',
    [shape(200, 100, 270, 108, curve)],
    [word('二氧化碳', 150, 108), word('光', 230, 96), word('叶绿体', 220, 118), word('氧气', 280, 108)],
    [[200, 88, 270, 120]],
  ],
  ['a code', squares, [], [[100, 100, 180, 180]]],
  [
    'no mark of a list, no round ground of a word',
    [shape(60, 100, 65, 105, curve), shape(100, 195, 130, 212, curve)],
    [word(sentence, 70, 106), word('热门', 105, 208)],
    [],
  ],
  ['no mark of a short point', [shape(60, 99, 65.5, 104.5, curve)], [word('减少填埋', 75, 106)], []],
])('drawings are %s', (_, shapes, words, areas) => {
  const found = figuresIn({ shapes, words, pictures: [], tables: [], width: 595, height: 842 })
  expect(found.map(({ left, top, right, bottom }) => [left, top, right, bottom])).toEqual(areas)
  expect(found.every(({ colours }) => !colours)).toBe(true)
})

test.each([
  ['a chart whose frame became a cell', [shape(260, 210, 340, 290, curve)], '42%', [260, 210, 340, 290]],
  [
    'a bar code',
    Array.from({ length: 24 }, (_, at) => shape(210 + 4 * at, 220, 212 + 4 * at, 250, { colour: '#000000' })),
    '运单号',
    [210, 220, 304, 250],
  ],
])('%s of a table is a drawing in this', (_, shapes, label, [left, top, right, bottom]) => {
  const cell = { column: 0, row: 0, columns: 1, rows: 1, isOpen: false, left: 100, top: 200, right: 200, bottom: 300 }
  const cells = [cell, { ...cell, column: 1, left: 200, right: 400 }]
  const table = { left: 100, top: 200, right: 400, bottom: 300, xs: [100, 200, 400], ys: [200, 300], cells }
  const found = figuresIn({
    ...{ words: [word('鲜奶茶', 120, 250), word(label, 290, 270)], shapes },
    ...{ pictures: [], tables: [table], width: 595, height: 842 },
  })
  expect(found).toMatchObject([{ left, top, right, bottom }])
})

test('a stamp over a text and a line of the page leaves both where they are', () => {
  const words = [word('苏州某某贸易有限公司', 280, 330), word('专用章', 235, 360, 'cc0000')]
  const [stamp] = figuresIn({
    ...{ words, shapes: [shape(200, 250, 320, 370, curve), shape(90, 340, 340, 340.5, { colour: '#000000' })] },
    ...{ pictures: [], tables: [], width: 595, height: 842 },
  })
  expect(stamp).toMatchObject({ left: 200, top: 250, right: 320, bottom: 370, colours: new Set(['#cc0000']) })
})

test('a seal has its own name, and leaves the date under it to the page', () => {
  const name = [...'宜昌市青少年宫'].map((text, at) => word(text, 210 + 12 * at, 270 + 3 * at, 'cc0000'))
  const [seal] = figuresIn({
    ...{ words: [...name, word('六月一日', 240, 340, '000000')], shapes: [shape(200, 250, 320, 370, curve)] },
    ...{ pictures: [], tables: [], width: 595, height: 842 },
  })
  expect(seal?.colours).toEqual(new Set(['#cc0000']))
})
