import { expect, test } from 'vitest'
import { jsonPath } from './json_path'

const json = '{"a":[{"b":1,"na-me":"Alice"},{"b":2.0}],"0":{"x y":[]},"none":null}'

test.each([
  [' $.a[1].b ', '2.0', '2.0'],
  ['$.a[0].na-me', 'Alice', 'Alice'],
  ['$.a[*].b', '查询到 2 项：\n  · 1\n  · 2.0', '[\n  1,\n  2.0\n]'],
  [`$["0"]['x y']`, '查询结果：无匹配项', '[]'],
  ['$【“0”】［‘x y’］', '查询结果：无匹配项', '[]'],
  ['$。a【0】。na-me', 'Alice', 'Alice'],
  ['$.a[0].b[*]', '查询结果：无匹配项', '[]'],
  ['$.none', 'null', 'null'],
  ['$.a[*].na-me', 'Alice', 'Alice'],
  ['$..b', '查询到 2 项：\n  · 1\n  · 2.0', '[\n  1,\n  2.0\n]'],
  ['$.a.*["b"]', '查询到 2 项：\n  · 1\n  · 2.0', '[\n  1,\n  2.0\n]'],
  ['$.a[-1].b', '2.0', '2.0'],
  ['$.a[:1]..na-me', 'Alice', 'Alice'],
  ['$.a[?(@.b >= 2)].b', '2.0', '2.0'],
  ["$.a[?@.na-me=='Alice'].b", '1', '1'],
  ['$..[?(@.na-me)].b', '1', '1'],
  ['$.a[0, 1].b', '查询到 2 项：\n  · 1\n  · 2.0', '[\n  1,\n  2.0\n]'],
  [`$.a[0]['b','na-me']`, '查询到 2 项：\n  · 1\n  · Alice', '[\n  1,\n  "Alice"\n]'],
  ['$.a[?(@.b == 1 && @.na-me == "x||" || @.b > 1)].b', '2.0', '2.0'],
  ['$.a[?(!@.na-me && (@.b < 1 || @["b"] < 3))].b', '2.0', '2.0'],
  ["$.a[?match(@.na-me, '[A-Z]\\w+')].b", '1', '1'],
  ['$.a[?search(@.na-me, "ic") && length(@.na-me) == 5].b', '1', '1'],
  ['$.a[?count(@.*) == $.a[0].b].b', '2.0', '2.0'],
  ["$.a[?@.na-me != 'It\\'s'][::-1, 'b']", '查询到 2 项：\n  · 1\n  · 2.0', '[\n  1,\n  2.0\n]'],
  ['$.a[::-1].b', '查询到 2 项：\n  · 2.0\n  · 1', '[\n  2.0,\n  1\n]'],
])('%s', (path, text, file) => expect(jsonPath(json, path)).toEqual({ text, file }))

test.each([
  ['a', 'JSONPath 必须以 $ 开头'],
  ['$.a[2]', '数组索引 2 不存在'],
  ['$[00]', '数组索引 0 不存在'],
  ['$.a[-3]', '数组索引 -3 不存在'],
  ...['$.0', '$..', '$.a[0', '$ .a', '$.a[?(@.b = 1)]', '$.a[?1]', '$.a[?size(@)]'].map((path) => [
    path,
    'JSONPath 语法有误',
  ]),
])('%s is refused', (path = '', message) => expect(() => jsonPath(json, path)).toThrow(message))

test('the document is read before the path', () => expect(() => jsonPath('{', 'a')).toThrow('JSON 格式无效，位置：1'))
