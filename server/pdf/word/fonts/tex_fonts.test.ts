import { expect, test } from 'vitest'
import { charactersOfTex, isCyrillic } from './tex_fonts'

/** The names that TeX gives to glyphs with these codes. */
const drawn = (...codes: number[]) => new Map(codes.map((code) => [code, `a${code}`]))
const russian = drawn(...Array.from({ length: 32 }, (_, at) => 0xe0 + at))

test.each([
  ['letters with their ligatures and quotes', drawn(16, 28, 101, 0xb4, 0xe9), false, '“fieťé'],
  ['the oldest order', drawn(1, 12, 34, 92, 101), false, 'Δfi”“e'],
  ['signs beside a text', drawn(136), false, '•'],
  ['signs of sums', drawn(0, 20), false, '−≤'],
  ['Russian letters, also where a heading has few', drawn(0xcf, 0xf0, 0xbc), true, 'Прё'],
  ['names that are the characters', new Map([[3, '7']]), false, '7'],
  ['names of Ghostscript', new Map([[99, 'CR']]), false, 'c'],
  ['a list that only counts', drawn(...Array.from({ length: 256 }, (_, code) => code)), false, ''],
])('%s', (_, names, isRussian, characters) =>
  expect([...charactersOfTex(names, isRussian).values()].join('')).toBe(characters),
)

test('a font is Russian when it has the letters that every Russian text has', () => {
  expect([russian, drawn(0xe0, 0xe2, 0xe8, 0xe9, 0xea, 0xee)].map(isCyrillic)).toEqual([true, false])
})
