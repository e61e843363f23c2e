/*
 * Holds the JSON reader, writer and formatter to one another: what is parsed must be written back
 * without loss, and formatting a text directly must give the same result as that round trip. The
 * later tables fix where a broken text is refused and which advice follows.
 */
import { expect, test } from 'vitest'
import { FormatError } from './errors'
import { parseJson, plainText, writeJson } from './json'
import { formatJson } from './json_format'

test('a document comes back as it was written', () => {
  const compact =
    '{"b":1,"10":[1.0,-0.5,9007199254740993,1e+21],"a":{},"文/本":"\\"\\\\\\u0001\\n😀\\ud83d","x":[true,false,null,[]]}'
  expect(writeJson(parseJson(compact))).toBe(compact)
  const indented = '{\n  "2": [\n    1,\n    {\n      "k": ""\n    }\n  ],\n  "1": {}\n}'
  expect(writeJson(parseJson(indented), 2)).toBe(indented)
})

test('numbers keep their value to the last digit', () => {
  // As plain numbers 1e400 would become Infinity and 1E-400 zero; the first, a whole number, is
  // kept as a bigint.
  const exact = '[18446744073709551615,-0.12345678901234567890,1e400,1E-400,123456789012345678.5]'
  expect(writeJson(parseJson(exact))).toBe(exact)
  // -0 has neither fraction nor exponent, so it passes through a bigint and loses its sign; 0.0e9
  // stays a number and keeps its fraction.
  expect(writeJson(parseJson('[1e2,1.50,0.30000000000000004,12e-8,-0,0.0e9]'))).toBe(
    '[100.0,1.5,0.30000000000000004,1.2e-7,0,0.0]',
  )
  expect(Number(parseJson('0.12345678901234567890'))).toBe(0.12345678901234568)
})

test('escapes and repeated keys', () => {
  expect(parseJson('\ufeff ["\\u4f60\\/\\\\ \\"好\\""] ')).toEqual(['你/\\ "好"'])
  expect(writeJson(parseJson('{"a":1,"b":2,"a":3}'))).toBe('{"a":3,"b":2}')
  expect(plainText(parseJson('{"a":[1,2.0,"x"],"b":null}'))).toBe('{a: [1, 2.0, x], b: null}')
})

test('formatting a text gives what reading and writing it gives', () => {
  const text = ` {"a" : [ ],"b":{ },"c":[[1e2,-0],{"\\u0061":"\\u4f60\\/😀\ud83d"}, "${'长'.repeat(500)}"],"d":null} `
  const repeated = '[{"a":{"a":1},"b":2,"\\u0061":3}]'
  for (const indent of [0, 2]) {
    expect(String(formatJson(text, indent))).toBe(writeJson(parseJson(text), indent))
    expect(String(formatJson(repeated, indent))).toBe(writeJson(parseJson(repeated), indent))
  }
  expect(String(formatJson(repeated))).toBe('[{"a":3,"b":2}]')
  expect(String(formatJson(text, 2))).toMatch(/^{\n {2}"a": \[\],\n {2}"b": {},\n {2}"c": \[\n {4}\[\n {6}100\.0,/)
})

// Positions count from 0. In "01" the 0 is already a whole value, so the 1 left over is at fault.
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
  ['{} {}', 3],
])('%j is refused at %i', (text, position) => {
  // The group at the end keeps an expected 1 from matching 17.
  expect(() => parseJson(text)).toThrow(new RegExp(`^JSON 格式无效，位置：${position}(（|，|$)`))
})

test('JSON of a web page is read with its odd blanks, and a Chinese sign in it is named', () => {
  expect(parseJson('\u200b[\u00a01,\u00a0\n\u30002\u2060]\u00a0')).toEqual([1n, 2n])
  expect(() => parseJson('{“a”:1}')).toThrow('JSON 格式无效，位置：1，这里的引号要用英文的')
  expect(() => parseJson('{"a"：1}')).toThrow('JSON 格式无效，位置：4，这里的冒号要用英文的')
})

test.each([
  ["{'a':1}", '位置：1，文字要放在英文双引号里'],
  ['[1, // 一\n2]', '位置：4（第 1 行，第 5 列），JSON 里不能有注释'],
  ['{"a":1, }', '位置：8，前面多了一个逗号'],
  ['{"a":1, b: 2}', '位置：8，名称要放在英文双引号里'],
  ['{\\"a\\":1}', '位置：1，引号前的反斜杠要去掉'],
  ['["一\n二"]', '位置：3（第 1 行，第 4 列），文字里的换行要写成 \\n'],
  ['{"data":[{"a":1}]', '位置：17，到这里就断了，后面少了括号或引号'],
])('%j is refused with an advice', (text, advice) => {
  expect(() => parseJson(text)).toThrow(new FormatError(`JSON 格式无效，${advice}`))
})

test('a text of brackets alone is refused, not a crash', () => {
  // Depth is checked before each value is read, so this stops after some 500 levels, not a
  // million.
  expect(() => parseJson('['.repeat(1e6))).toThrow(new FormatError('JSON 嵌套层级过深'))
})
