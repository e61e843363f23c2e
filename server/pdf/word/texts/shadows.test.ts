import { expect, test } from 'vitest'
import { shadowsIn } from './shadows'

const drawn = (text: string, lefts: readonly number[], colours: readonly string[] = []) => ({
  characters: text,
  colours: lefts.map((_, at) => colours[at]),
  lefts,
  bases: lefts.map(() => 50),
  sizes: lefts.map(() => 10),
})

test.each([
  ['made bold', drawn('共12天12天', [0, 10, 15, 20, 9.7, 14.7, 19.7]), [1, 2, 3], [4, 5, 6]],
  ['with a shadow', drawn('福福', [0.5, 0], ['888888']), [0], []],
  ['drawn twice at one place', drawn('福福', [0, 0]), [0], []],
  ['beside the same', drawn('ll福福', [0, 2.2, 5, 15]), [], []],
])('letters %s', (_, texts, shadows, bold) => {
  const found = shadowsIn(texts)
  expect([...found.shadows].sort()).toEqual(shadows)
  expect([...found.bold].sort()).toEqual(bold)
})
