import { expect, test } from 'vitest'
import type { Line } from '../paragraphs/lines'
import { linesOf } from '../paragraphs/lines_of_words'
import { paragraphsOf } from '../paragraphs/paragraphs'
import type { Words } from '../words'
import { runsOf, textOptions } from './text_options'

const word = (text: string, x: number, size: number, more?: Partial<Words>): Words => {
  return { text, x, y: 100, width: size * text.length, size, font: '', ...more }
}
const written = (...words: Words[]) => JSON.stringify(runsOf(linesOf(words)))

test('small texts beside a title are no superscript, those behind a word are', () => {
  expect(written(word('电子发票', 50, 20), word('号码', 160, 9, { y: 97 }))).not.toContain('superscript')
  expect(written(word('面积', 50, 20), word('2', 90, 9, { y: 92 }))).toContain('superscript')
  // Digits of a smaller font, in the middle of their line.
  expect(written(word('税号：', 50, 9), word('91350205', 81, 7.5, { y: 98.5 }))).not.toContain('superscript')
})

test('TeX’s variables are in italics', () => {
  const fonts = ['CMMI10', 'SFTI1000', 'CMR10', 'CMMIB7']
  const slanted = fonts.filter((font) => written(word('x', 50, 10, { font })).includes('"w:i"'))
  expect(slanted).toEqual(['CMMI10', 'SFTI1000', 'CMMIB7'])
})

test('the room of a character between a label and a number has its width, unless the line may have been stretched', () => {
  const hasRoom = (...below: Words[]) =>
    written(word('尺寸', 50, 10), word('60', 82, 10), ...below).includes('尺寸\u300060')
  expect([hasRoom(), hasRoom(word('宽度', 50, 10, { y: 115 }))]).toEqual([true, false])
})

test('the line under a name ends with it', () => {
  const name = word('黄秀兰', 50, 10, { isUnderlined: true })
  for (const [x, gap] of [
    [150, 'w:tab"'],
    [name.x + name.width + 12, '\u3000'],
  ] as const) {
    const runs = runsOf(linesOf([name, word('乙方', x, 10)])).map((run) => JSON.stringify(run))
    expect(runs.map((run) => [run.includes('w:u"'), run.includes(gap)])).toEqual([
      [true, false],
      [false, true],
    ])
  }
})

test('two dishes on one line have a tab each, and one with dots to each price', () => {
  const dish = (x: number) => [word('豆浆', x, 10), word('.........', x + 20, 10), word('8元', x + 110, 10)]
  const lines = linesOf([...dish(50), ...dish(250)]) as [Line]
  const page = { left: 50, top: 0, right: 380, bottom: 800 }
  const { tabStops = [] } = textOptions({ lines, lineHeight: 15 }, page, 430)
  const stops = tabStops.map(({ type, position, leader }) => [position / 20, type, leader])
  expect(stops.sort(([a], [b]) => Number(a) - Number(b))).toEqual([
    [130, 'right', 'dot'],
    [200, 'left', undefined],
    [330, 'right', 'dot'],
  ])
  expect(written(...dish(50), ...dish(250)).match(/w:tab"/g)).toHaveLength(3)
})

test.each([
  ['as far from both borders', 415, 2000],
  ['up to the border on the right', 315, 0],
])('a text that stands %s ends there', (_, right, room) => {
  const lines = linesOf([word('在书法比赛中荣获初中组硬笔书法二等奖以资鼓', 100, 10), word('励', 100, 10, { y: 120 })])
  const [first, ...others] = lines
  if (!first) throw new Error('no line')
  const page = { left: 0, top: 0, right, bottom: 500 }
  const { indent } = textOptions({ lines: [first, ...others], lineHeight: 20 } as never, page, 600)
  expect(indent?.right ?? 0).toBe(room)
})

test.each([
  ['他点点头。', 20],
  // The mark has its room before it.
  ['“准。”', 14],
])('"%s" on one line begins further in, and the next line won’t', (text, from) => {
  const lines = linesOf([word(text, 50 + from, 10)])
  const page = { left: 50, top: 0, right: 380, bottom: 800 }
  const { indent } = textOptions({ lines, lineHeight: 15 } as never, page, 430)
  expect(indent).toMatchObject({ left: 0, firstLine: 400 })
})

test('the head of a letter stands in the middle with the room between its letters, however wide it is', () => {
  const lines = linesOf([word('绍兴市文物保护所', 60, 30, { width: 8 * 33 })]) as [Line]
  const page = { left: 40, top: 0, right: 345, bottom: 800 }
  const options = textOptions({ lines, lineHeight: 40 }, page, 385)
  expect(options.alignment).toBe('center')
  expect(JSON.stringify(options.children)).toContain('w:spacing')
})

test('short lines that begin at one place stay there, also where it is the middle of the page', () => {
  const texts = ['壶盖', '壶嘴（带滤网）', '手柄及开关']
  const paragraphs = paragraphsOf(texts.map((text, at) => word(text, 170, 10, { y: 100 + 15 * at })))
  const page = { left: 0, top: 0, right: 390, bottom: 800 }
  expect(paragraphs.map((paragraph) => textOptions(paragraph, page, 390).alignment)).toEqual(['left', 'left', 'left'])
})
