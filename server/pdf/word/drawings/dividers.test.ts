import { expect, test } from 'vitest'
import { dividersOf } from './dividers'

test.each([
  ['one line, drawn twice', 100.2, [false]],
  ['a double line', 101.6, [true]],
  ['two lines', 110, [false, false]],
])('%s', (_, next, expected) => {
  const rules = [100, next].map((at) => {
    return { isLevel: true, at, from: 50, to: 250, thickness: 0.8, colour: '000000' }
  })
  const dividers = dividersOf([], [], { rules, grounds: [], others: [], rounded: [] }, 600)
  expect(dividers.map(({ isDouble }) => isDouble)).toEqual(expected)
})
