import { expect, test } from 'vitest'
import { convertCase } from './letter_case'

test.each([
  ['uppercase', 'Straße é', 'STRASSE É'],
  ['lowercase', 'ÀB', 'àb'],
  [
    'title',
    "o'NEIL's iphone15 snake_case DOGS' étude DON’T 你好abc",
    "O'neil's iphone15 snake_case Dogs' Étude Don’t 你好Abc",
  ],
  ['sentence', 'HELLO. 3 apples… ok。then！é a? B', 'Hello. 3 Apples… ok。Then！é A? B'],
  ['sentence', "I THINK I AM. I'M A.I.", "I think I am. I'm a.i."],
  ['sentence', 'VERSION 3.5 IS OUT! See www.Example.Com.', 'Version 3.5 is out! See www.example.com.'],
  ['swap', 'aB é 你好😀 𐐀', 'Ab É 你好😀 𐐀'],
] as const)('%s turns %j into %j', (style, text, result) => {
  expect(convertCase(text, style)).toBe(result)
})
