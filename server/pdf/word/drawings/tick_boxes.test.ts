import { expect, test } from 'vitest'
import { squaresOf, withTickBoxes } from './tick_boxes'

test('an empty square before a text is a box to tick, a filled one keeps its colour', () => {
  const stroke = { thickness: 1, colour: '000000' }
  const squareAt = (y: number) => [
    ...[y, y + 8].map((at) => ({ ...stroke, isLevel: true, at, from: 50, to: 58 })),
    ...[50, 58].map((at) => ({ ...stroke, isLevel: false, at, from: y, to: y + 8 })),
  ]
  const words = [108, 208].map((y) => ({ text: '童装', x: 62, y, width: 20, size: 10, font: '' }))
  const grounds = [{ left: 50, top: 200, right: 58, bottom: 208, colour: '5b3a8e' }]
  const squares = squaresOf({ rules: [100, 200].flatMap(squareAt), grounds, others: [], rounded: [] })
  expect(withTickBoxes(words, squares).map(({ text, colour }) => [text, colour])).toEqual([
    ['□', undefined],
    ['童装', undefined],
    ['■', '5b3a8e'],
    ['童装', undefined],
  ])
})
