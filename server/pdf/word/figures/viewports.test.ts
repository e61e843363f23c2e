import { expect, test } from 'vitest'
import { barsIn } from './bars'
import type { Shape } from './shapes'
import { runFinder, runsOf } from './text_runs'
import { viewportsIn } from './viewports'

const clip = { left: 100, top: 100, right: 180, bottom: 160 }
const curve: Shape = {
  ...clip,
  left: 120,
  right: 150,
  isPlain: false,
  isFilled: true,
  colour: '#cc0000',
  path: 0,
  clip,
}
const wordsAt = (x: number, width: number) =>
  runFinder(runsOf([{ text: '云溪小学', x, y: 130, width, size: 10, font: '' }]))

test('a drawing has the place that its browser gave it, unless it lies over a text of the page as a seal does', () => {
  expect(viewportsIn([curve], wordsAt(300, 40), 500_000)).toEqual([clip])
  expect(viewportsIn([curve], wordsAt(60, 80), 500_000)).toEqual([])
})

test.each<[string, readonly Partial<Shape>[], number]>([
  ['a right angle', [{ right: 170, isPlain: true, isFilled: false }], 1],
  ['a single line', [{ top: 130, bottom: 131, isPlain: true, isFilled: false }], 0],
])('%s', (_, shapes, count) => {
  const own = shapes.map((shape) => ({ ...curve, ...shape }))
  expect(viewportsIn(own, runFinder([]), 500_000)).toHaveLength(count)
})

test('bars stand on one line and differ in height', () => {
  const bar = (at: number, top: number) => ({ left: at, right: at + 10, top, bottom: 90 })
  expect(barsIn([bar(0, 20), bar(20, 40), bar(40, 60)])).toEqual([{ left: 0, top: 20, right: 50, bottom: 90 }])
  expect(barsIn([bar(0, 20), bar(20, 20), bar(40, 20)])).toEqual([])
})
