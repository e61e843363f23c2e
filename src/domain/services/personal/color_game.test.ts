import { expect, test } from 'vitest'
import { toHsv } from '@/core/color_tools'
import { newRound } from './color_game'

/** The draws of a round: palette, hue, lighter or darker, cell. */
const drawing = (...draws: number[]) => {
  const waiting = [...draws]
  return () => waiting.shift() ?? Number.NaN
}

test.each([
  [0, 3, 0.105],
  [3, 4, 0.0975],
  [27, 12, 0.0375],
  [32, 12, 0.025],
  [500, 12, 0.025],
])('with %i points there are %i cells in a row, and one is darker by %d', (score, size, difference) => {
  const round = newRound(score, drawing(0.9, 0.5, 0.7, 0.9999))
  expect(round).toMatchObject({ size, oddCell: size * size - 1 })
  expect(toHsv(round.base).value - toHsv(round.odd).value).toBeCloseTo(difference, 2)
  expect(round.odd).not.toEqual(round.base)
})

test('no cell becomes lighter than a bright screen can show apart', () => {
  expect(toHsv(newRound(0, drawing(0.15, 0.5, 0, 0)).odd).value).toBeCloseTo(0.98, 2)
})
