import { expect, test } from 'vitest'
import { boxAround } from '../boxes'
import { sideTableOf } from './cells'
import { itemsOf } from './items'
import { partsOf } from './parts'
import { regionsOf } from './regions'

const word = (text: string, x: number, y: number) => ({ text, x, y, width: 10 * text.length, size: 10, font: '' })
const column = (x: number, ...lines: string[]) => lines.map((text, at) => word(text, x, 100 + 15 * at))
const long = Array.from({ length: 8 }, () => '这一行文字写满了整栏')

test.each([
  [
    'the address beside a large name',
    [{ ...word('木禾装饰', 50, 115), size: 20 }, ...column(300, '凤城五路六号', '电话86523317')],
    [2, 1],
  ],
  [
    'three key figures',
    [...column(50, '营业额', '12345'), ...column(200, '客单数', '234'), ...column(350, '退款', '3')],
    [3, 1],
  ],
  [
    'both languages of an agreement',
    [
      ...column(50, '第一条保密信息', '不得披露'),
      ...column(300, 'Article 1', 'Secret'),
      ...column(50, '第二条').map((part) => ({ ...part, y: 140 })),
      ...column(300, 'Article 2').map((part) => ({ ...part, y: 140 })),
    ],
    [2, 2],
  ],
  ['sums that were written column by column', [50, 200, 350].flatMap((x) => column(x, '20×4=', '12×4=')), [3, 2]],
  ['written sums', [50, 200].flatMap((x) => column(x, '27', '× 4', '108')), [2, 1]],
  [
    'a number and a signature whose lines are not level',
    [word('证书编号', 50, 108), ...column(300, '青少年中心', '五月十八日')],
    [2, 1],
  ],
  [
    'a signature that begins above a number',
    [
      ...[word('证书编号', 50, 116), word('指导教师', 50, 136)],
      word('青少年中心', 300, 104),
      word('五月十八日', 300, 126),
    ],
    [2, 1],
  ],
  ['level lines', [word('甲方', 50, 100), word('乙方', 300, 100), word('日期', 50, 115), word('日期', 300, 115)], []],
  ['a text and its number', [...column(50, '一'), ...column(100, '这是一段文字', '它还没有完')], []],
  ['the labels of a plot', [...column(50, '90', '80', '70'), ...column(200, 'y', '50', '60')], []],
  [
    'rows of two dishes, each with dots to its price',
    [100, 115].flatMap((y) =>
      [50, 300].flatMap((x) => [word('豆浆（扎）', x, y), word('.........', x + 55, y), word('8元', x + 150, y)]),
    ),
    [2, 2],
  ],
  [
    'two columns with names and prices, and a title that was written last',
    [
      ...[50, 300].flatMap((x) =>
        [0, 1, 2].flatMap((at) => [word('小菜', x, 100 + 15 * at), word('元', x + 120, 100 + 15 * at)]),
      ),
      word('本店菜单', 50, 60),
    ],
    [2, 1],
  ],
])('%s', (_, words, found) => {
  const regions = regionsOf(itemsOf({ words, pictures: [] }))
  expect(regions.flatMap(({ gutters, rows }) => [gutters.length + 1, rows.length])).toEqual(found)
})

test('marks before the texts of a second column belong to it', () => {
  const marks = [100, 145].map((y) => word('•', 300, y))
  const words = [...column(50, ...long), ...marks, ...column(330, ...long.slice(2))]
  const gutters = regionsOf(itemsOf({ words, pictures: [] })).flatMap((region) =>
    region.gutters.map(({ from }) => from),
  )
  expect(gutters).toEqual([150])
})

test('what closes the room for an answer belongs to its question', () => {
  const words = [...column(50, '看月历', '本月有（'), word('）。', 130, 115), ...column(330, ...long.slice(5))]
  const gutters = regionsOf(itemsOf({ words, pictures: [] })).flatMap((region) =>
    region.gutters.map(({ from }) => from),
  )
  expect(gutters).toEqual([145])
})

test('key figures on one ground have a column each', () => {
  const box = { left: 40, top: 80, right: 500, bottom: 130 }
  const panel = { ...box, ground: 'eeeeee', texts: box, size: 10, lastSize: 10, sides: new Map() }
  const words = [50, 200, 350].flatMap((x) => column(x, '营业额', '12345')).map((part) => ({ ...part, panel }))
  const content = { words, pictures: [] }
  const [region] = regionsOf(itemsOf(content))
  const columns = region && sideTableOf(content, region, 500).columns
  expect(columns?.map(({ left, right }) => right - left > 50)).toEqual([true, true, true])
})

test('rows on one ground touch each other, and fill it', () => {
  const box = { left: 40, top: 80, right: 500, bottom: 135 }
  const panel = { ...box, ground: 'eeeeee', texts: box, size: 10, lastSize: 10, sides: new Map() }
  const content = {
    words: [100, 122].flatMap((y) => [50, 300].map((x) => ({ ...word('客户', x, y), panel }))),
    pictures: [],
  }
  const items = itemsOf(content)
  const rows = [items.slice(0, 2), items.slice(2)].map((items) => ({ ...boxAround(items), items, first: 0, last: 0 }))
  const region = { ...boxAround(items), rows, gutters: [{ from: 100, to: 290 }] }
  const places = sideTableOf(content, { ...region, bottom: 700 }, 500).rows.map(({ top, bottom }) => [top, bottom])
  expect(places).toEqual([
    [80, rows[1]?.top],
    [rows[1]?.top, 135],
  ])
})

test('a line that reaches below the texts of its page stays in its cell', () => {
  const content = { words: [50, 300].flatMap((x) => column(x, '第一条', '第二条', '第三条')), pictures: [] }
  const [region] = regionsOf(itemsOf(content))
  const rows = region && sideTableOf(content, { ...region, bottom: 122 }, 500).rows
  expect(rows?.flatMap(({ cells }) => cells.map((cell) => cell.content.words.length))).toEqual([3, 3])
})

test('boxes that share their border stand side by side', () => {
  const cards = [50, 169.9, 289.8].map((left) => ({ left, top: 80, right: left + 120, bottom: 130, ground: 'eef6ef' }))
  const words = cards.flatMap(({ left }) => column(left + 10, '营业额', '286万'))
  expect(regionsOf(itemsOf({ words, pictures: [], cards })).map(({ gutters }) => gutters.length)).toEqual([2])
})

test.each([
  ['of one width', []],
  ['with a picture at the end of the first one', [word('图 1', 80, 330)]],
])('a text flows through columns %s, and the title above it comes first', (_, caption) => {
  const words = [...column(50, ...long), ...caption, ...column(200, ...long), word('简报', 50, 60)]
  const pictures = caption.map(() => ({
    type: 'png' as const,
    data: Buffer.alloc(0),
    x: 50,
    y: 230,
    width: 90,
    height: 80,
  }))
  const parts = partsOf({ words, pictures })
  expect(parts.map((part) => ('region' in part ? part.isRunning : part.flow.length))).toEqual([1, true])
})

test.each([
  [
    'with a note below each dish',
    (x: number, y: number) => [word('小菜一碟', x, y + 4), word('不辣也不麻', x, y + 12), word('8元', x + 130, y + 8)],
  ],
  [
    'with dots to its price',
    (x: number, y: number) => [word('小菜一碟', x, y), word('.........', x + 40, y), word('8元', x + 130, y)],
  ],
])('a menu %s is no text that flows through columns', (_, dish) => {
  const words = [50, 300].flatMap((x) => Array.from({ length: 8 }, (_, at) => dish(x, 100 + 25 * at)).flat())
  const [menu] = partsOf({ words, pictures: [] })
  expect(menu).toMatchObject({ isRunning: false })
})
