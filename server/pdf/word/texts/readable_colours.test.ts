import { expect, test } from 'vitest'
import { withReadableColours } from './readable_colours'

test('white words stay white on a box that is drawn behind them, and are black beside it', () => {
  const box = { x: 40, y: 80, width: 200, height: 50, colour: '9b1c1c', data: Buffer.alloc(0), type: 'png' as const }
  const word = { text: '午市套餐', y: 100, width: 40, size: 10, font: '', ground: 'fff8eb', colour: 'ffffff' }
  const words = [50, 300].map((x) => ({ ...word, x }))
  expect(withReadableColours(words, { remains: [box] }).map(({ colour }) => colour)).toEqual(['ffffff', undefined])
})
