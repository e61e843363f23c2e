import { expect, test } from 'vitest'
import { chunkCodePoints, countCodePoints, countLines, reverseCharacters, splitLines, trim } from './text'

test('all three line breaks end a line', () => {
  expect(splitLines('a\r\nb\rc\n')).toEqual(['a', 'b', 'c', ''])
  expect([countLines(''), countLines('a'), countLines('a\n')]).toEqual([0, 1, 2])
})

test('trimming removes every Unicode white space, U+0085 and U+FEFF included, and nothing else', () => {
  const whiteSpace = '\t\n\v\f\r \u0085\u00a0\u1680\u2000\u200a\u2028\u2029\u202f\u205f\u3000\ufeff'
  expect(trim(`${whiteSpace}a\u0085b${whiteSpace}`)).toBe('a\u0085b')
  expect(trim(whiteSpace)).toBe('')
  expect(trim('\u200b\u180e')).toBe('\u200b\u180e')
})

test('an emoji counts once and is never cut; half a pair counts as well', () => {
  expect(countCodePoints('a😀\ud83d')).toBe(3)
  expect(chunkCodePoints('a😀b😀', 2)).toEqual(['a😀', 'b😀'])
})

test('reversed, accents, skin tones, families and flags stay whole', () => {
  expect(reverseCharacters('ae\u0301👌🏻👨‍👩‍👧🇨🇳❤️好')).toBe('好❤️🇨🇳👨‍👩‍👧👌🏻e\u0301a')
})
