import { expect, test } from 'vitest'
import * as JsonTools from './json_tools'

test('a document is written with line breaks or without, and refused with the place of its fault', () => {
  const text = '  {"路径":"a/b", "id": 18446744073709551615, "none": {}}'
  const indented = '{\n  "路径": "a/b",\n  "id": 18446744073709551615,\n  "none": {}\n}'
  expect(String(JsonTools.format(text, false))).toBe(indented)
  expect(String(JsonTools.format(indented, true))).toBe('{"路径":"a/b","id":18446744073709551615,"none":{}}')
  expect(() => JsonTools.format(' \n ', false)).toThrow('请输入 JSON 内容')
  expect(() => JsonTools.format('  [1,]', false)).toThrow(/^JSON 格式无效，位置：5，/)
  expect(() => JsonTools.format('[1,\n 2,]', false)).toThrow('JSON 格式无效，位置：7（第 2 行，第 4 列）')
})

const document = '{"user":{"first name":"张三","none":null},"items":[{"id":7},[2.0]],"0":1}'

test.each([
  ['$', String(JsonTools.format(document, false))],
  ['$.user.first name', '张三'],
  ['.user.none', 'null'],
  ['items[0].id', '7'],
  ['$.items.[01][0]', '2.0'],
  ['items[1]', '[\n  2.0\n]'],
  ['0', '1'],
])('the path %s leads to %j', (path, value) => {
  expect(JsonTools.extractText(document, path)).toBe(value)
})

test.each([
  ['$.', '请输入字段路径'],
  [' ', '请输入字段路径'],
  ['user..none', '字段路径格式无效'],
  ['user.', '字段路径格式无效'],
  ['items[-1]', '字段路径格式无效'],
  ['items]', '字段路径格式无效'],
  ['user.age', '字段 "age" 不存在'],
  ['items.0', '字段 "0" 不存在'],
  ['$[0]', '数组下标 [0] 不存在'],
  ['[0]', '数组下标 [0] 不存在'],
  ['items[9]', '数组下标 [9] 不存在'],
])('the path %s is refused: %s', (path, message) => {
  expect(() => JsonTools.extract(document, path)).toThrow(message)
})

test('"$[0]" is the first place of a list', () => {
  expect(JsonTools.extractText('[{"a":1}]', '$[0].a')).toBe('1')
  expect(JsonTools.extractText(document, '$。items【0】.id')).toBe('7')
  expect(JsonTools.extractText('{"a.b":{"c d":1}}', `$['a.b'][“c d”]`)).toBe('1')
  expect(JsonTools.extractText('{"$":{"a":1}}', '$.$.a')).toBe('1')
})

test('documents of the same kind are merged', () => {
  const merged = (a: string, b: string, bWins: boolean) => String(JsonTools.format(JsonTools.merge(a, b, bWins), true))
  expect(merged('{"a":1,"b":2}', '{"b":3,"c":4}', true)).toBe('{"a":1,"b":3,"c":4}')
  expect(merged('{"a":1,"b":2}', '{"b":3,"c":4}', false)).toBe('{"b":2,"c":4,"a":1}')
  const [a, b] = ['{"db":{"host":"a","port":1}}', '{"db":{"port":2,"user":[]}}']
  expect(merged(a, b, true)).toBe('{"db":{"host":"a","port":2,"user":[]}}')
  expect(merged(a, b, false)).toBe('{"db":{"port":1,"user":[],"host":"a"}}')
  expect(merged('[1]', '[2]', false)).toBe('[1,2]')
  expect(merged('{"tags":["a"]}', '{"tags":["b"]}', true)).toBe('{"tags":["a","b"]}')
  expect(merged('{"tags":["a"]}', '{"tags":["b"]}', false)).toBe('{"tags":["a","b"]}')
  expect(() => JsonTools.merge('{}', '[]', true)).toThrow('两份 JSON 必须同为对象或同为数组')
})
