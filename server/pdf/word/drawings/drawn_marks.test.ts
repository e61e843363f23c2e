import { expect, test } from 'vitest'
import { OPS } from '../../libraries/pdf_reader'
import { markOf } from './drawn_marks'

test.each([
  ['•', 'in the colour of its line', '#333333'],
  ['◦', 'in another colour', '#ffffff'],
])('%s is a small circle that is filled %s', (sign, _, fill) => {
  const circle = new Float32Array([
    0, 4, 2, 2, 4, 3, 3, 4, 2, 4, 2, 1, 4, 0, 3, 0, 2, 2, 0, 1, 1, 0, 2, 0, 2, 3, 0, 4, 1, 4, 2,
  ])
  const pen = { fill, stroke: '#333333' }
  expect(markOf([OPS.fillStroke, [circle], new Float32Array([0, 0, 4, 4])], (x, y) => [x, y], pen)?.sign).toBe(sign)
})
