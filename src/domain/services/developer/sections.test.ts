import { expect, test } from 'vitest'
import { iniToJson, jsonToIni } from './ini'
import { jsonToToml, tomlToJson } from './toml'

const server = {
  title: 'a "b" # c',
  hosts: ['x,y', ['z']],
  server: { port: 8080, debug: true, tls: { enabled: false, 'a.b': 1.5 } },
  users: [{ name: 'A' }, { roles: [{ id: 1 }, { id: 2 }] }, {}],
  mixed: [1, { a: 'x' }],
}

test('TOML as it is written, and back', () => {
  const toml = jsonToToml(JSON.stringify({ ...server, none: null }))
  expect(toml).toBe(`title = "a \\"b\\" # c"
hosts = ["x,y", ["z"]]
mixed = [1, { a = "x" }]
[server]
port = 8080
debug = true

[server.tls]
enabled = false
"a.b" = 1.5

[[users]]
name = "A"

[[users]]

[[users.roles]]
id = 1

[[users.roles]]
id = 2

[[users]]`)
  expect(JSON.parse(tomlToJson(toml))).toEqual(server)
})

test.each([
  ['a = 5 # note\n; old\nb = [ # list\n  "x", # first\n  0x10, 1_000,\n]', { a: 5, b: ['x', 16, 1000] }],
  [
    `a.b."c.d" = 'C:\\n'\na.e = { f = "\\u4e2d\\t", g = 1e3 }`,
    { a: { b: { 'c.d': 'C:\\n' }, e: { f: '中\t', g: 1000 } } },
  ],
  ['a = """\nx "y"\\\n   z""""\nb = \'\'\'\'\'\'', { a: 'x "y"z"', b: '' }],
  [
    'name = demo\r\ndate = 2024-01-01 08:00\nmode = 0o755\n[]\na = 1',
    { name: 'demo', date: '2024-01-01 08:00', mode: 493, '': { a: 1 } },
  ],
])('reads %j', (toml, json) => expect(JSON.parse(tomlToJson(toml))).toEqual(json))

test.each([
  ['a = 1\n  hello # x\nb = 2', '无效配置行：  hello # x'],
  ['=x', '无效配置行：=x'],
  ['a＝1', '无效配置行：a＝1，这里的等号要用英文的'],
  ['a = "x" y', '无效配置行：a = "x" y'],
  ['a = "\\q"', '无效配置行：a = "\\q"'],
  ['a = [1\nb = 2', '无效配置行：b = 2'],
  ['a = 1\n[a.b]', '“a”已经有值，不能再作为配置节'],
  ['a = 1\n[[a]]', '“a”已经有值，不能再作为配置节'],
])('%j is refused', (toml, message) => expect(() => tomlToJson(toml)).toThrow(message))

test('no value wipes out a section', () => {
  const text = '[a.b]\nc = 1\n[a]\nb = 2'
  expect(() => tomlToJson(text)).toThrow('“b”已经是配置节，不能再有值')
  expect(JSON.parse(iniToJson(text))).toEqual({ a: { b: '2' }, 'a.b': { c: '1' } })
})

test('an INI section stays beside the value of its name', () => {
  const ini = '[a]\nb = 1\n\n[a.b.c]\nd = 2'
  expect(JSON.parse(iniToJson(ini))).toEqual({ a: { b: '1' }, 'a.b.c': { d: '2' } })
  expect(jsonToIni(iniToJson(ini))).toBe(ini)
})

test('INI keys may stand alone or before a colon', () => {
  const ini = 'skip-name-resolve\n!includedir /etc/mysql/\nurl: a=b\nC:\\x = 1'
  const json = { 'skip-name-resolve': null, '!includedir /etc/mysql/': null, url: 'a=b', 'C:\\x': '1' }
  expect(JSON.parse(iniToJson(ini))).toEqual(json)
  expect(jsonToIni(JSON.stringify(json))).toBe(ini.replace(':', ' ='))
})

test('INI holds texts', () => {
  const ini = 'name=a = b\r\n; note\n\n[ server . tls ]\non = true\non = false ; x\n[empty]'
  expect(JSON.parse(iniToJson(ini))).toEqual({
    name: 'a = b',
    server: { tls: { on: ['true', 'false ; x'] } },
    empty: {},
  })
  expect(jsonToIni('{"empty":{},"a":{"b":{"n":1.0,"list":["x",null]}},"t":"demo"}')).toBe(
    't = demo\n[empty]\n\n[a]\n\n[a.b]\nn = 1.0\nlist = x\nlist',
  )
  expect(() => iniToJson('a=1\n=x')).toThrow('无效配置行：=x')
})

test('a value goes on in lines that are indented deeper than its key', () => {
  const ini = '[core]\n\ta = 1\n\tb =\n\t\tx\n\t\ty=z\n\tc = 2'
  expect(JSON.parse(iniToJson(ini))).toEqual({ core: { a: '1', b: 'x\ny=z', c: '2' } })
  expect(iniToJson(jsonToIni(iniToJson(ini)))).toBe(iniToJson(ini))
})

test('a section of Git keeps its address whole', () => {
  const ini = '[credential "https://git.example.com"]\nhelper = store'
  expect(JSON.parse(iniToJson(ini))).toEqual({ 'credential "https://git.example.com"': { helper: 'store' } })
  expect(jsonToIni(iniToJson(ini))).toBe(ini)
})

test('a key that stands there again has a list, and is written so again', () => {
  const ini = '[Service] # of [x]\nEnvironment = A=1\nEnvironment = B=2\n    C=3\nExecStart = /bin/a\nEnvironment = D=4'
  const values = ['A=1', 'B=2\nC=3', 'D=4']
  expect(JSON.parse(iniToJson(ini))).toEqual({ Service: { Environment: values, ExecStart: '/bin/a' } })
  expect(JSON.parse(iniToJson(jsonToIni(iniToJson(ini))))).toEqual(JSON.parse(iniToJson(ini)))
})

test('what a format has no place for is refused', () => {
  for (const convert of [jsonToToml, jsonToIni]) expect(() => convert('[1]')).toThrow('JSON 根节点必须是对象')
  expect(() => jsonToToml('{"a":[null]}')).toThrow('TOML 的数组中不能有 null')
  for (const member of ['"a":"x\\n\\ny"', '"a=b":1', '"#a":1', '"":1', '"a: b":1']) {
    expect(() => jsonToIni(`{${member}}`), member).toThrow('INI 写不下这一项')
  }
})
