import { expect, test } from 'vitest'
import { FormatError } from './errors'
import { type JsonFormatError, parseJson, plainText, writeJson } from './json'

test('a document comes back as it was written', () => {
  const compact =
    '{"b":1,"10":[1.0,-0.5,9007199254740993,1e+21],"a":{},"文/本":"\\"\\\\\\u0001\\n😀\\ud83d","x":[true,false,null,[]]}'
  expect(writeJson(parseJson(compact))).toBe(compact)
  const indented = '{\n  "2": [\n    1,\n    {\n      "k": ""\n    }\n  ],\n  "1": {}\n}'
  expect(writeJson(parseJson(indented), 2)).toBe(indented)
})

test('numbers, escapes and repeated keys', () => {
  expect(parseJson(' [1e2, 9223372036854775808, -0, "\\u4f60\\/"] ')).toEqual([100, 2 ** 63, 0n, '你/'])
  expect(writeJson(parseJson('{"a":1,"b":2,"a":3}'))).toBe('{"a":3,"b":2}')
  expect(plainText(parseJson('{"a":[1,2.0,"x"],"b":null}'))).toBe('{a: [1, 2.0, x], b: null}')
})

test.each([
  ['', 0],
  ['  {"a" 1}', 7],
  ['[1,]', 3],
  ['[1 2]', 3],
  ['{a:1}', 1],
  ["'a'", 0],
  ['01', 1],
  ['1.', 1],
  ['"a\nb"', 2],
  ['"\\x"', 2],
  ['"a', 2],
  ['[1', 2],
  ['nul', 0],
  ['\u00a01', 0],
  ['{} {}', 3],
])('%j is refused at %i', (text, position) => {
  let error: unknown
  try {
    parseJson(text)
  } catch (thrown) {
    error = thrown
  }
  expect((error as JsonFormatError).position).toBe(position)
})

test('a text of brackets alone is refused, not a crash', () => {
  expect(() => parseJson('['.repeat(1e6))).toThrow(FormatError)
})
