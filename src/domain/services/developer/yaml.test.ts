import { expect, test } from 'vitest'
import { formatYaml, jsonToYaml, yamlToJson } from './yaml'

test('what is written as YAML is read back as the same JSON', () => {
  const texts = [
    '',
    ' a',
    'a ',
    '-1',
    '123',
    '1.50',
    '0x1F',
    'true',
    'No',
    'null',
    '~',
    'x: y',
    'a #b',
    '#a',
    '- a',
    '? a',
  ]
  const odd = [
    'a\nb',
    '\t',
    "it's",
    '"a" b',
    '[1]',
    '{}',
    '你好',
    '\u0085',
    '\ufeff',
    '2024-01-01',
    '---',
    'NaN',
    '*a',
    '&',
  ]
  const json = JSON.stringify({
    texts: [...texts, ...odd],
    keys: Object.fromEntries([...texts, ...odd].map((text, index) => [text, index])),
    numbers: [0, -5, 1.5, 1e-7, 1e21, 0.1],
    words: [null, true, false],
    empty: [{}, [], { a: {}, b: [] }],
    nested: [[1, [2, [{ a: [{ b: null }] }]]], { a: { b: { c: [[]] } } }],
  })
  expect(yamlToJson(jsonToYaml(json), false)).toBe(json)
  for (const alone of ['{}', '[]', '"a"', '"x: y"', '-1', 'null', '12345678901234567890123', '[[],{}]']) {
    expect(yamlToJson(jsonToYaml(alone), false), alone).toBe(alone)
  }
})

test('YAML as it is written', () => {
  expect(jsonToYaml('{"a":[1,{"b":null}],"c":"x: y","d":{},"e":"plain text"}')).toBe(
    ['a:', '  - 1', '  -', '    b: null', 'c: "x: y"', 'd: {}', 'e: plain text'].join('\n'),
  )
  expect(formatYaml('\ufeffb:   x # note\na:\n  - "1"', false)).toBe('b: x\na:\n  - "1"')
  expect(formatYaml('b:   x # note\na:\n  - "1"', true)).toBe('{"b":"x","a":["1"]}')
  expect(formatYaml('{"b":"x","a":["1"]}', false)).toBe('b: x\na:\n  - "1"')
})

test.each([
  [
    'comments',
    '# head\n---\nage: 3 # years\nurl: http://a/#b # c\ntext: "a # b" # c\nit: it\'s # d',
    '{"age":3,"url":"http://a/#b","text":"a # b","it":"it\'s"}',
  ],
  ['keys', "\"a: b\": 1\n'it''s' : 2\ntime: 12:30\nhttp://a: 3", '{"a: b":1,"it\'s":2,"time":"12:30","http://a":3}'],
  [
    'items',
    '- name: x\n  age: 3\n- a:\n    b: 1\n  c:\n-\n  d: 1\n- - 1\n  - 2\n-',
    '[{"name":"x","age":3},{"a":{"b":1},"c":null},{"d":1},[1,2],null]',
  ],
  [
    'values',
    "a: yes\nb: True\nc: 0x1F\nd: 1e3\ne: 007\nf: '3'\ng: NaN\nh: ~\ni: -",
    '{"a":"yes","b":"True","c":31,"d":1000.0,"e":7,"f":"3","g":"NaN","h":null,"i":"-"}',
  ],
  ['nothing', '# only this\n\n', '{}'],
  ['blanks and line ends', '  a:\r\n    - 1\r\n\r\n  b: x  \r\n', '{"a":[1],"b":"x"}'],
])('reads %s', (_, yaml, json) => expect(yamlToJson(yaml, false)).toBe(json))

test.each([
  ['a:\n   b: 1', 'YAML 缩进必须使用两个空格'],
  ['k: v\n  x: 1', '第 2 行缩进层级无效'],
  ['- a\nb: 1', '第 2 行应为列表项'],
  ['# list\n\nkey:\n- a', '第 4 行混用了列表与映射'],
  ['a: 1\nb:2', '第 2 行缺少冒号'],
  ['name', '第 1 行缺少冒号'],
  ['  a: 1\n  b: 2\nc: 3', '第 3 行缩进无效'],
  ['a: [1, 2]', /^第 1 行使用了流式写法/],
  ['a: |\n  text', /^第 1 行使用了多行文本/],
  ['a: &b 1', /^第 1 行使用了锚点/],
  ['a: 1\n---\nb: 2', /^第 2 行开始了另一个文档/],
  ['a: "\\q"', '第 1 行的双引号文本无效'],
])('%j is refused', (yaml, message) => expect(() => yamlToJson(yaml, true)).toThrow(message))
