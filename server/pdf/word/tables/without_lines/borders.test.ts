import { expect, test } from 'vitest'
import { bordersOfRows } from './borders'

test('the first and the last row are as high as the grounds behind them', () => {
  const rows = [100, 125, 150].map((y) => ({ blocks: [], top: y, bottom: y }))
  const ground = (top: number) => ({ left: 0, right: 300, top, bottom: top + 26 })
  expect(bordersOfRows(rows, [ground(83), ground(133)], 10)).toEqual([83, 109, 133, 159])
  expect(bordersOfRows(rows, [], 10)[0]).toBe(90)
})
