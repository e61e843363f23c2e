import { expect, test } from 'vitest'
import { formatYaml, yamlToJson } from './yaml'
import { jsonToYaml } from './yaml_writer'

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
})

test.each([
  ['comments', '# head\n---\nurl: http://a/#b # c\non: True # d', '{"url":"http://a/#b","on":true}'],
  ['lists beside their key', 'a:\n- {name: x,   type: ss}\n- [1, [2]]', '{"a":[{"name":"x","type":"ss"},[1,[2]]]}'],
  ['several lines', 'a: |\n  x\n   y\nb: >-\n  x\n  y\nc: "x\n  y"', '{"a":"x\\n y\\n","b":"x y","c":"x y"}'],
  [
    'every digit',
    '[12345678901234567890123, 1.0, 1e2, 0.12345678901234567890, 0x1F, 0o17, 007, +.5, 1_000, .inf]',
    '[12345678901234567890123,1.0,100.0,0.12345678901234567890,31,15,7,0.5,"1_000",".inf"]',
  ],
  ['keys', '3.10: a\n"a: b": b\nhttp://a: c\nyes:', '{"3.10":"a","a: b":"b","http://a":"c","yes":null}'],
  ['tags', 'a: !Ref x\nb: !!str 5\nc: !!int "5"\nd: 2024-01-01', '{"a":"x","b":"5","c":5,"d":"2024-01-01"}'],
  [
    'merge keys, which give way to the own ones',
    'a: &a {x: 1, y: 2}\nb: &b {y: 3, z: 4}\nc:\n  x: 0\n  <<: [*a, *b]\n  <<: *b',
    '{"a":{"x":1,"y":2},"b":{"y":3,"z":4},"c":{"x":0,"y":2,"z":4}}',
  ],
  ['an anchor that is given anew', 'a: &a [&b 1]\nb: &b 2\nc: [*a, *b]', '{"a":[1],"b":2,"c":[[1],2]}'],
  ['several documents', '---\na: 1\n---\nb: 2\n---\n', '[{"a":1},{"b":2}]'],
  ['nothing', '# only this\n\n', '{}'],
  ['a last line without a break', 'a: |\n  x\nb: |\n  y', '{"a":"x\\n","b":"y"}'],
  ['quotes around lines that stand no further in', 'a:\n  b: "x\n  y"\n  c: 1', '{"a":{"b":"x y","c":1}}'],
  ['the blanks of a web page', 'a:\n\u00a0 b:\u00a01\n\u00a0\u00a0c:\n\u3000\u3000-\u00a02', '{"a":{"b":1,"c":[2]}}'],
  ['zeros in front', 'a: 0644\nb: 013800138000\nc: 0', '{"a":420,"b":"013800138000","c":0}'],
  ['a mark and other line ends', '\ufeffa:\r\n  - 1\r\n', '{"a":[1]}'],
])('reads %s', (_, yaml, json) => expect(yamlToJson(yaml, false)).toBe(json))

test.each([
  ['a: 1\nb: 2\na: 3', '键“a”重复（第 3 行，第 1 列）'],
  ['a:\n\t- 1', '缩进不能用制表符，请改用空格（第 2 行，第 1 列）'],
  ['a: 1\nb: "x\nc: 2', '引号没有闭合（第 2 行，第 4 列）'],
  ['a: [1, 2\nb: 3', '缺少“]”，或括号里的内容缩进不够（第 2 行，第 1 列）'],
  ['a: 1\nb:2', '键后面缺少英文冒号和空格（第 2 行，第 1 列）'],
  ['a：1\nb：2', '键后面缺少英文冒号和空格（第 1 行，第 1 列）'],
  ['a:\n  - 1\n b: 2', '缩进与同级内容没有对齐（第 3 行，第 1 列）'],
  ['a: x: y', /^值里又出现了“键: 值”.*（第 1 行，第 4 列）$/],
  ['a: "C:\\dir"', '转义 \\d 无效，双引号里的反斜杠要写成 \\\\（第 1 行，第 7 列）'],
  ['a: {{ b }}', '键只能是文字，含有 {{ }} 的模板要加引号（第 1 行，第 5 列）'],
  ['a: &a [*a]', '别名 *a 之前没有锚点 &a（第 1 行，第 8 列）'],
  ['a: 1\n---\nb: }', '多余的“}”（第 3 行，第 4 列）'],
])('%j is refused', (yaml, message) => {
  for (const read of [yamlToJson, formatYaml]) expect(() => read(yaml, false)).toThrow(message)
})

test.each([
  ['too many levels', '- '.repeat(600), /^嵌套层级过深/],
  ['more levels than the stack holds', '['.repeat(20_000), /^嵌套层级过深/],
  ['a long line that is none of YAML', `|${'x'.repeat(500_000)}`, /^多行文本的缩进不对/],
  [
    'aliases that grow without end',
    `- &a0 x\n${Array.from({ length: 60 }, (_, at) => `- &a${at + 1} [*a${at}, *a${at}]`).join('\n')}`,
    /^别名展开后内容过多/,
  ],
])('%s end in a sentence', (_, yaml, message) => expect(() => yamlToJson(yaml, false)).toThrow(message))

test('a long text is read as a short one is', () => {
  const nodes = Array.from({ length: 1200 }, (_, at) => ({ name: `节点 ${at}`, note: 'a\nb: c\n', ports: [at, [1.5]] }))
  const json = JSON.stringify({ all: { 'a: b': nodes, empty: null }, byName: Object.fromEntries(nodes.entries()) })
  const yaml = jsonToYaml(json)
  expect(yamlToJson(`# head\n---\n${yaml}\n---\nb: 2`, false)).toBe(`[${json},{"b":2}]`)
  expect(yamlToJson(`first: &a 1\n${yaml}\nlast: *a`, false)).toMatch(/^{"first":1,.*"last":1}$/)
  const line = yaml.split('\n').length + 1
  expect(() => yamlToJson(`${yaml}\nall: 1`, false)).toThrow(`键“all”重复（第 ${line} 行，第 1 列）`)
})

test('formatting changes nothing but the layout', () => {
  const typed = `# 节点
proxies:
    - {name: a,   type: ss} # 第一个
    -   id: 0012345678901234567890.10
        on: True


        none:
base: &base
- "1"
command: >
        serve
        --port 80
ports: [
  80, # web
  443
]
---
b:   0x1F
`
  const laidOut = `# 节点
proxies:
  - {name: a, type: ss} # 第一个
  - id: 0012345678901234567890.10
    on: True

    none:
base: &base
  - "1"
command: >
  serve
  --port 80
ports:
  - 80 # web
  - 443
---
b: 0x1F
`
  expect(formatYaml(typed, false)).toBe(laidOut)
  expect(formatYaml(laidOut, false)).toBe(laidOut)
  expect(formatYaml('a:\n    b: |\n       \n        x\n        \n          \n        y\n', false)).toBe(
    'a:\n  b: |\n\n    x\n\n      \n    y\n',
  )
  expect(formatYaml('{ a\n b: 1, c: 2 }', false)).toBe('a b: 1\nc: 2')
  const comments = 'a:\n# b\n\nb:\n  # - 1\nc: # d\nd:\n# e\n# e\n\ne: 1'
  for (const same of ['# a: 1', '---\na: 1\n---\n---\nb: 2\n---\n', comments])
    expect(formatYaml(same, false)).toBe(same)
})

test('JSON becomes YAML, and compressed YAML becomes JSON', () => {
  expect(formatYaml('{"b":"x","a":["1"]}', false)).toBe('b: x\na:\n  - "1"')
  expect(formatYaml('b:   x # note\na:\n  - "1"', true)).toBe('{"b":"x","a":["1"]}')
})
