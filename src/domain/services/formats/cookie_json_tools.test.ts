import { expect, test } from 'vitest'
import { cookieToJson } from './cookie_json_tools'

const options = { policy: 'lastWins', decode: true, pretty: false } as const

test.each([
  ['COOKIE: a=1; b=2;', '{"a":"1","b":"2"}'],
  ['a=x=y; 10=; __proto__=p', '{"a":"x=y","10":"","__proto__":"p"}'],
  ['a="x;y"; b="say \\"hi\\" \\\\"', '{"a":"x;y","b":"say \\"hi\\" \\\\"}'],
  [`'a=1; b="2"'`, '{"a":"1","b":"2"}'],
  ['a=1\r\nb=2', '{"a":"1","b":"2"}'],
  ['# HTTP Cookie File\n#HttpOnly_.x.com\tTRUE\t/\tFALSE\t0\tsid\ta=;b\r\n', '{"sid":"a=;b"}'],
  ['sid\tx=1\t.x.com\t/\tSession\nb\t2\t.x.com\t/\t2027-01-01', '{"sid":"x=1","b":"2"}'],
  ['a=1%20%E4%B8%AD+', '{"a":"1 中+"}'],
  ['a=%u4F60%20%E9; b=%C4%E3', '{"a":"你 é","b":"你"}'],
  ['Cookie：a=1；\u200bb=2；', '{"a":"1","b":"2"}'],
  ['Set-Cookie: a=1; Path=/; HttpOnly\nset-cookie: b=2', '{"a":"1","b":"2"}'],
])('%s', (text, json) => {
  expect(cookieToJson(text, options).json).toBe(json)
})

test('a repeated name keeps its place, and the value that is asked for', () => {
  const convert = (policy: 'lastWins' | 'firstWins' | 'collectValues') =>
    cookieToJson('b=1; a=2; b=3', { ...options, policy }).json
  expect(convert('lastWins')).toBe('{"b":"3","a":"2"}')
  expect(convert('firstWins')).toBe('{"b":"1","a":"2"}')
  expect(convert('collectValues')).toBe('{"b":["1","3"],"a":["2"]}')
  expect(cookieToJson('b=1; a=2; b=3', options).entries).toHaveLength(3)
})

test.each([
  [' ', '请输入 Cookie 内容'],
  ['Cookie: ', 'Cookie 请求头中没有键值'],
  [' ; ;', '没有找到有效 Cookie 键值'],
  ['a=1;;x y=2', '第 3 项的 Cookie 名称“x y”无效'],
  ['a=1; =2', '第 2 项缺少“名称=值”结构'],
  ['a="x;y', 'Cookie 值中的引号没有闭合'],
  ['a="x"y', '第 1 项的引号值没有闭合'],
  ['a=%zz', '第 1 项包含无效的 URL 编码'],
  ['a=中', '第 1 项包含无效的 URL 编码'],
])('%s is refused: %s', (text, message) => {
  expect(() => cookieToJson(text, options)).toThrow(message)
})

test('without decoding, values stay as they are', () => {
  expect(cookieToJson('a=中%zz', { ...options, decode: false }).json).toBe('{"a":"中%zz"}')
})
