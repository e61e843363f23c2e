import { expect, test } from 'vitest'
import type { Box } from '../boxes'
import { withBarsApart } from './marked_words'
import { withGrounds } from './panels'

const colourAt = () => '102030'
const nothing = { rules: [], grounds: [], others: [], rounded: [] }
const word = (text: string, x: number, y: number) => ({ text, x, y, width: 10 * text.length, size: 10, font: '' })
const box = (left: number, top: number, right: number, bottom: number): Box => ({ left, top, right, bottom })
const stroke = { thickness: 1, colour: '333333' }

test('a ground behind some words marks these, a wider one belongs to the paragraph, others stand on the page', () => {
  const words = [word('重点在这里', 50, 100), word('标题', 50, 200), word('左', 50, 300), word('右', 400, 300)]
  const grounds = [
    { ...box(69, 90, 100, 103), colour: 'ffff00' },
    { ...box(40, 185, 500, 210), colour: '1a5fb4' },
    // In a column of its own it belongs to the paragraph, too.
    { ...box(40, 285, 200, 310), colour: '1a5fb4' },
  ]
  const found = withGrounds(words, { ...nothing, grounds }, colourAt)
  expect(found.words.map(({ text, ground, isMarked, panel }) => [text, ground, isMarked, panel?.ground])).toEqual([
    ['重点', '102030', undefined, undefined],
    ['在这里', 'ffff00', true, undefined],
    ['标题', '1a5fb4', undefined, '1a5fb4'],
    ['左', '1a5fb4', undefined, '1a5fb4'],
    ['右', '102030', undefined, undefined],
  ])
  const left = found.words.find(({ text }) => text === '左')
  const white = found.words.map((part) => (part === left ? { ...part, colour: 'ffffff' } : part))
  const high = white.map((part) => (part.panel ? { ...part, panel: { ...part.panel, bottom: 330 } } : part))
  // The ground of a cell hides what is drawn behind it.
  const marked = [withBarsApart(white), withBarsApart(white, 'eeeeee'), withBarsApart(high)]
  expect(marked.map((parts) => parts.slice(-2).map(({ isMarked }) => isMarked))).toEqual([
    [undefined, undefined],
    [true, undefined],
    [true, undefined],
  ])
})

test.each([
  ['a bar on the left', [{ ...stroke, isLevel: false, at: 40, from: 88, to: 118 }], ['left']],
  ['a line between columns', [{ ...stroke, isLevel: false, at: 300, from: 88, to: 118 }], []],
  [
    'a frame',
    [
      ...[88, 118].map((at) => ({ ...stroke, isLevel: true, at, from: 40, to: 300 })),
      ...[40, 300].map((at) => ({ ...stroke, isLevel: false, at, from: 88, to: 118 })),
    ],
    ['top', 'bottom', 'left', 'right'],
  ],
])('%s', (_, rules, sides) => {
  const found = withGrounds([word('先处理心情', 50, 100), word('再处理事情', 50, 115)], { ...nothing, rules })
  expect(found.words.map(({ panel }) => [...(panel?.sides.keys() ?? [])])).toEqual([sides, sides])
  expect(found.rules).toHaveLength(sides.length > 0 ? 0 : 1)
})

test('a line below the white ground of a text parts it from the next one', () => {
  const line = { ...stroke, isLevel: true, at: 118, from: 40, to: 300 }
  const grounds = [{ ...box(40, 88, 300, 118), colour: 'ffffff' }]
  const found = withGrounds([word('评论', 50, 100)], { ...nothing, grounds, rules: [line] })
  expect([found.words[0]?.panel, found.rules]).toEqual([undefined, [line]])
})

test('a bar belongs to the heading on its right, whatever stands far on its left', () => {
  const bar = { ...stroke, isLevel: false, at: 210, from: 88, to: 104 }
  const found = withGrounds([word('英语', 20, 100), word('自我评价', 220, 100)], { ...nothing, rules: [bar] })
  expect(found.words.map(({ panel }) => [...(panel?.sides.keys() ?? [])])).toEqual([[], ['left']])
})

test('what stands in a frame on a ground has this ground behind it', () => {
  const grounds = [{ ...box(20, 60, 320, 140), colour: '9c2a1d' }]
  const rules = [
    ...[68, 132].map((at) => ({ ...stroke, isLevel: true, at, from: 28, to: 312 })),
    ...[28, 312].map((at) => ({ ...stroke, isLevel: false, at, from: 68, to: 132 })),
  ]
  const [title] = withGrounds([word('蜀巷人家', 150, 100)], { ...nothing, grounds, rules }, colourAt).words
  expect([title?.ground, title?.panel?.sides.size]).toEqual(['9c2a1d', 4])
})

test('words in the midst of a text have their frame as a border', () => {
  const rules = [
    ...[88, 103].map((at) => ({ ...stroke, isLevel: true, at, from: 78, to: 102 })),
    ...[78, 102].map((at) => ({ ...stroke, isLevel: false, at, from: 88, to: 103 })),
  ]
  const key = { ...word('保存', 80, 100), width: 20 }
  const found = withGrounds([word('点击', 55, 100), key, word('完成', 105, 100)], { ...nothing, rules })
  expect(found.words.map(({ border }) => border?.colour)).toEqual([undefined, '333333', undefined])
  expect(found.rules).toEqual([])
  expect(withGrounds([key], { ...nothing, rules }).words[0]?.panel?.sides.size).toBe(4)
})

test('of a box whose title has a ground of its own, what is seen of this beside the text is its frame', () => {
  const rounded = [
    { ...box(40, 80, 400, 170), colour: 'cc6600' },
    { ...box(40.6, 97, 399.4, 169.4), colour: 'fff5eb' },
  ]
  const found = withGrounds([word('警告', 50, 92), word('严禁无水干烧', 50, 120)], { ...nothing, rounded })
  expect(found.words.map(({ panel }) => [panel?.ground, panel?.sides.get('left')?.colour])).toEqual([
    ['cc6600', undefined],
    ['fff5eb', 'cc6600'],
  ])
})
