import { expect, test } from 'vitest'
import { partedMarks } from '../drawings/drawn_marks'
import { withoutPoints } from '../drawings/plotted_points'
import { drawing } from '../fonts/complete_fonts'
import { charactersOfName } from '../fonts/glyph_names'
import { shownSigns } from '../fonts/sign_fonts'
import { withFractions } from '../sums/fractions'
import { withLetterSpacing } from '../texts/letter_spacing'
import { plainCharacters, withAccents } from '../texts/plain_characters'
import { withLevelColumns } from '../texts/vertical_words'
import { columnStarts } from './column_starts'
import { flowOf } from './flow'
import { withFooterLast } from './footers'
import { textOf } from './lines'
import { linesOf } from './lines_of_words'
import { paragraphsOf } from './paragraphs'
import { withWholeRows } from './whole_rows'

test('the gaps of a stretched Chinese line are no spaces, typed ones stay', () => {
  const read = (text: string) => {
    const words = { text, x: 0, y: 20, width: 10 * text.length, size: 10, font: '' }
    return paragraphsOf([words])[0]?.lines[0].words[0].text
  }
  expect(read('如 果 需 要 对 dpkg 元 数 据 进 行 更 复 杂 的 搜 索， 你')).toBe(
    '如果需要对 dpkg 元数据进行更复杂的搜索，你',
  )
  expect(read('老 人 不 去 食 堂 的 原 因 依 次 为 “ 口 味 不 合 适 ”(41%) 、“ 太 远 ”')).toBe(
    '老人不去食堂的原因依次为“口味不合适”(41%)、“太远”',
  )
  for (const typed of ['日 一 二 三 四 五 六', '姓 名：张三 李四 王五 赵六']) expect(read(typed)).toBe(typed)
})

test('narrow gaps between some characters of a stretched line are no spaces', () => {
  const gaps = [2, 5].map((at) => ({ at, from: 10 * at, to: 10 * at + 1 }))
  const line = { text: '他带 出的 徒弟', x: 0, y: 20, width: 62, size: 10, font: '', gaps }
  expect(linesOf([line]).map(textOf)).toEqual(['他带出的徒弟'])
})

test('a footer that was written first comes last, the end of a column does not', () => {
  const read = (...places: (readonly [text: string, x: number, y: number])[]) => {
    const words = places.map(([text, x, y]) => ({ text, x, y, width: 100, size: 10, font: '' }))
    return withFooterLast(paragraphsOf(words)).map(({ lines }) => lines[0].words[0].text)
  }
  expect(read(['header', 50, 20], ['1', 250, 800], ['text', 50, 100])).toEqual(['header', 'text', '1'])
  expect(read(['left', 50, 100], ['end', 50, 800], ['right', 300, 100])).toEqual(['left', 'end', 'right'])
  expect(read(['text', 50, 100], ['more', 50, 200], ['header', 50, 20], ['1', 250, 800])).toEqual([
    'header',
    'text',
    'more',
    '1',
  ])
})

test('entries with labels and the lines of a title stay apart, a text flows', () => {
  const read = (...lines: (readonly [text: string, x?: number])[]) => {
    const words = lines.map(([text, x = 50], at) => ({
      text,
      x,
      y: 100 + 15 * at,
      width: 10 * text.length,
      size: 10,
      font: '',
    }))
    return paragraphsOf([...words, { text: '页边', x: 430, y: 400, width: 20, size: 10, font: '' }]).length - 1
  }
  expect(read(['参会人员：张敏、李强、王芳、赵磊'], ['记录人：陈静'])).toBe(2)
  expect(read(['附件：企业简介（请控制在五百字以内）'], ['说明：'])).toBe(2)
  expect(read(['关于做好今年防汛抗旱工作的通知', 175], ['（征求意见稿）', 215])).toBe(2)
  expect(read(['本合同一式两份，甲乙双方各执一份，自'], ['签字之日起生效。'])).toBe(1)
  expect(read(['① 请带好饮用水和雨具，不要携带贵重物'], ['② 活动期间听从老师指挥，不得擅自离开'])).toBe(2)
  expect(read(['第一条 甲方在每月五日之前向乙方付款。'], ['第二条 乙方按照约定的时间完成全部工作'])).toBe(2)
  expect(read(['洗剪吹..............................68 元'], ['烫发...............................288 元'])).toBe(2)
  // A comma may hang over the border.
  expect(
    read(
      ['协议期满之前的三十日内，任何一方未以'],
      ['书面形式提出终止协议的，协议延续一年整，'],
      ['延续次数不限，延续的期限从期满之日起算'],
    ),
  ).toBe(1)
})

test('the end of a paragraph stays with it, the next one begins as far in as the last', () => {
  const read = (...lines: (readonly [text: string, x: number])[]) => {
    const words = lines.map(([text, x], at) => {
      return { text, x, y: 100 + 15 * at, width: 10 * text.length, size: 10, font: '' }
    })
    return paragraphsOf(words).map(({ lines }) => lines.map(textOf).join(''))
  }
  expect(read(['二、免费开放停车场，并协助做好用电保', 70], ['障。', 50])).toHaveLength(1)
  expect(read(['1. 从家到少年宫有多少米？如果往返一趟', 50], ['呢？', 65])).toHaveLength(1)
  expect(read(['[1] 高层住宅老年人出行困难及其对策，住区研', 50], ['究，第三卷。', 68])).toHaveLength(1)
  expect(read(['不同楼层居民每周下楼的次数差别较大（图', 50], ['1）：二层居民仅增加一次。', 50])).toHaveLength(1)
  expect(
    read(['“他现在还要踩水呢，您怎么都知道啊！”', 70], ['老秦笑起来，在水里一点，船头轻轻一转，', 70], ['走了。', 50]),
  ).toHaveLength(2)
})

test('the room for an answer between brackets is a part of its text', () => {
  const words = [
    { text: '积是（', x: 50, y: 100, width: 30, size: 10, font: '' },
    { text: '）位数。', x: 110, y: 100, width: 40, size: 10, font: '' },
  ]
  expect(linesOf(words).map(textOf)).toEqual(['积是（　　　）位数。'])
})

test('what is raised a little stands in the line beside it, in its own size', () => {
  const place = (text: string, x: number, y: number, size: number) => ({ text, x, y, width: 10, size, font: '' })
  expect(linesOf([place('甲', 50, 100, 12), place('1', 60, 94, 10), place('乙', 70, 100, 12)])).toHaveLength(1)
})

test('a sign that was drawn after its text stands in the room that was left for it', () => {
  const places = [
    ['AD', 10],
    ['BD', 40],
    ['⊥', 25],
    ['，', 60],
  ] as const
  const words = places.map(([text, x]) => ({ text, x, y: 20, width: 10, size: 10, font: '' }))
  expect(linesOf(words).map(textOf)).toEqual(['AD ⊥ BD ，'])
  const text = { text: '说： 来', x: 0, y: 20, width: 40, size: 10, font: '', gaps: [{ at: 2, from: 20, to: 30 }] }
  expect(linesOf([text, { ...text, text: '“', x: 20, width: 10, gaps: [] }]).map(textOf)).toEqual(['说：“来'])
})

test('room between the letters of a title is no blank', () => {
  const gaps = [1, 3, 7].map((at) => ({ at, from: 12 * at, to: 12 * at + 3 }))
  const title = { text: 'J A N E M', x: 0, y: 20, width: 80, size: 10, font: '' }
  expect(withLetterSpacing({ ...title, gaps: gaps.slice(0, 2) }).text).toBe('JAN E M')
  expect(withLetterSpacing(title)).toBe(title)
  const year = (room: number) => {
    const rooms = [1, 3, 5].map((at) => ({ at, from: 10 * at, to: 10 * at + room }))
    return withLetterSpacing({ ...title, text: '2 0 0 9', gaps: rooms }).text
  }
  expect([1.5, 3].map(year)).toEqual(['2009', '2 0 0 9'])
  // Browsers draw them one by one.
  const letters = ['渔', '家', '小', '馆'].map((text, at) => ({ ...title, text, x: 12 * at, width: 10 }))
  expect(linesOf(letters).map(textOf)).toEqual(['渔家小馆'])
})

test('dates that were drawn first, and marks of lists that were drawn last, stand in their lines', () => {
  const words = [
    ...([
      ['2022', 400, 100],
      ['2023', 400, 160],
      ['(  )', 400, 220],
      ['(  )', 400, 235],
    ] as const),
    ...([
      ['name', 50, 60],
      ['school', 50, 100],
      ['work', 50, 160],
      ['one', 70, 180],
      ['two', 70, 195],
      ['true?', 50, 220],
      ['false?', 50, 235],
    ] as const),
    ...([
      ['1.', 50, 180],
      ['•', 55, 195],
    ] as const),
  ].map(([text, x, y]) => ({ text, x, y, width: 9 * text.length, size: 10, font: '' }))
  const lines = withWholeRows(linesOf(words)).map(textOf)
  expect(lines).toEqual(['name', 'school 2022', 'work 2023', '1. one', '• two', 'true? (  )', 'false? (  )'])
})

test('the right column of a page goes to the left border, its number and texts of one column stay', () => {
  const column = (x: number) => Array.from({ length: 40 }, (_, line) => [x, 100 + 15 * line] as const)
  const startsIn = (...places: (readonly [x: number, y: number])[]) => {
    const words = places.map(([x, y]) => ({ text: 'text', x, y, width: 200, size: 10, font: '' }))
    return [...new Set(columnStarts(flowOf({ words, pictures: [] }), 800).values())]
  }
  expect(startsIn([200, 50], ...column(50), ...column(320), [290, 780])).toEqual([320])
  expect(startsIn(...column(50), ...column(50))).toEqual([])
})

test('a dot in a ring is a tick, its ground is not', () => {
  const ring = { sign: '○', x: 50, y: 100, size: 10 }
  const read = (size: number) => partedMarks([{ sign: '•', x: 55 - size / 2, y: 100, size }, ring])
  expect([read(4), read(9)].map(({ boxes }) => boxes[0]?.sign)).toEqual(['☑', '○'])
  expect(read(4).bullets).toEqual([])
})

test('a fraction stands in the line of its text, a text with a line under it does not', () => {
  const read = (line: number) => {
    const places = [
      ['x =', 40, 100],
      ['a+1', 60, 93],
      ['√', 62, 99],
      ['2', 68, 107],
      ['.', 82, 100],
    ] as const
    const words = places.map(([text, x, y]) => ({ text, x, y, width: 5 * text.length, size: 10, font: '' }))
    const rule = { isLevel: true, at: line, from: 60, to: 76, thickness: 0.5, colour: '000000' }
    return linesOf(withFractions(words, [rule, { ...rule, at: 99, from: 67 }]).words).map(textOf)
  }
  expect(read(97.5)).toEqual(['x = (a+1)/(√2) .'])
  expect(read(94)).toContain('a+1')
})

test('lines of code stay lines', () => {
  const lines = [20, 32].map((y) => ({ text: 'a long line of code', x: 0, y, width: 200, size: 10, font: 'CMTT10' }))
  expect(paragraphsOf(lines)).toHaveLength(2)
})

test('accents that were drawn over their letters are part of them', () => {
  expect(withAccents('D´ebut, mati`ere `a Sa´ıda, 45´N, `a`, ˆx')).toBe('Début, matière à Saída, 45´N, `a`, ˆx')
})

test.each([
  ['parts of characters', '⼾⼝⻅', '户口见'],
  ['marks for vertical lines', '︐︽', '，《'],
  ['digits of old styles and codes of Windows', '\uf731\u0092', '1’'],
  ['codes without a character', 'a\u0003', 'a�'],
])('%s become what they look like', (_, drawn, shown) => expect(plainCharacters(drawn)).toBe(shown))

test('letters of fonts for signs are signs, names of glyphs are characters', () => {
  const fonts = ['Wingdings-Regular', 'ZapfDingbats', 'ArialMT', 'FontAwesome']
  expect(fonts.map((font) => shownSigns('4\uf0fc', font))).toEqual(['�✓', '✔➼', '4ü', `4${drawing}`])
  const names = ['four.oldstyle', 'f_f_i', 'uni6237', 'lessorequalslant', 'g12']
  expect(names.map((name) => charactersOfName(name))).toEqual(['4', 'ffi', '户', '⩽', undefined])
})

test('columns from top to bottom become lines, from the right one on; columns of a table stay', () => {
  const place = (text: string, x: number, y: number) => ({ text, x, y, width: 10, size: 10, font: '' })
  const read = (...words: ReturnType<typeof place>[]) => withLevelColumns(words, 600, 800).map(({ text }) => text)
  const column = (text: string, x: number) => [...text].map((character, at) => place(character, x, 50 + 10 * at))
  expect(read(...column('大江东去', 300), ...column('浪淘尽', 280))).toEqual(['大江东去', '浪淘尽'])
  expect(read(place('甲', 50, 50), place('乙', 50, 66))).toEqual(['甲', '乙'])
})

test('the points of a plot are left out, marks in a table are not', () => {
  const marks = (rowHeight: number) =>
    Array.from({ length: 60 }, (_, at) => ({ text: '●', x: at % 7, y: at * rowHeight, width: 5, size: 8, font: '' }))
  expect([1.3, 12].map((rowHeight) => withoutPoints(marks(rowHeight)).length)).toEqual([0, 60])
})
