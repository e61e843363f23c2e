import { afterEach, expect, test, vi } from 'vitest'
import { encodeUtf8, toBase64 } from '@/core/bytes'
import { numberText, parseNumber } from '@/core/number_text'
import * as FourthBatchDeveloperTools from './conversion_tools'

afterEach(() => vi.useRealTimers())

const part = (json: string) => toBase64(encodeUtf8(json)).replaceAll('+', '-').replaceAll('/', '_').replace(/=+$/, '')

// RFC 7519, section 3.1
const published =
  'eyJ0eXAiOiJKV1QiLA0KICJhbGciOiJIUzI1NiJ9.eyJpc3MiOiJqb2UiLA0KICJleHAiOjEzMDA4MTkzODAsDQogImh0dHA6Ly9leGFtcGxlLmNvbS9pc19yb290Ijp0cnVlfQ.dBjftJeZ4CVP-mB92K27uhbUJU1p1r_wW1gFWFOEjXk'

test.each([`token=${published}; path=/`, `https://a.example/#access_token=${published}&expires=1`])(
  'the token in %s is found',
  (text) => expect(FourthBatchDeveloperTools.decodeJwt(text)).toEqual(FourthBatchDeveloperTools.decodeJwt(published)),
)

test('a token tells what it claims', () => {
  const { text, file } = FourthBatchDeveloperTools.decodeJwt(`\n"Bearer ${published.replace('.', '.\n')}" `)
  expect(text.split('\n')).toEqual([
    '签名算法：HS256',
    '令牌类型：JWT',
    '签发方（iss）：joe',
    expect.stringMatching(/^过期时间：2011-03-2[23] \d\d:43（本地时间）（已过期）$/),
    '自定义声明：',
    '  http://example.com/is_root：true',
    '签名：已携带，本工具不验证签名',
    '状态：⚠️ 令牌已过期',
  ])
  expect(JSON.parse(file)).toEqual({
    header: { typ: 'JWT', alg: 'HS256' },
    payload: { iss: 'joe', exp: 1300819380, 'http://example.com/is_root': true },
    signature: 'dBjftJeZ4CVP-mB92K27uhbUJU1p1r_wW1gFWFOEjXk',
    expired: true,
    signatureVerified: false,
  })
})

test.each([
  ['{}', null, /自定义声明：无\n签名：（无签名）\n状态：✓/],
  ['{"exp":2000.9}', true, /（已过期）/],
  ['{"exp":"2001"}', false, /（未过期）/],
  ['{"exp":"soon"}', null, /过期时间：soon\n/],
  ['{"exp":1e300}', false, /过期时间：1e\+300（未过期）/],
  ['{"nbf":2001}', null, /（尚未生效）\n[^✓]*$/],
])('the expiry in %s is judged by the time that is shown', (payload, expired, text) => {
  vi.useFakeTimers({ now: 2_000_000 })
  const decoded = FourthBatchDeveloperTools.decodeJwt(`${part('{}')}.${part(payload)}.`)
  expect(JSON.parse(decoded.file).expired).toBe(expired)
  expect(decoded.text).toMatch(text)
})

test.each([
  ['a.b', 'JWT 必须包含三个点分段'],
  ['a..b.c.d', '这是加密的令牌（JWE），没有密钥读不出内容'],
  [`.${part('{}')}.`, 'Header 不是有效的 Base64URL JSON'],
  [`.${part('[]')}.`, 'Payload 不是 JSON 对象'],
  [`${part('{}')}.*.`, 'Payload 不是有效的 Base64URL JSON'],
])('the token %s is refused', (token, message) =>
  expect(() => FourthBatchDeveloperTools.decodeJwt(token)).toThrow(message),
)

test.each([
  ['https://a.example/?q=苹果&x=100%#q=1', { q: '苹果', x: '100%' }],
  ['q=苹果+%E6%A2%A8&=x&&y', { q: '苹果 梨', '': 'x', y: '' }],
  ['?a=1&a=2&a=3', { a: ['1', '2', '3'] }],
  ['#', { '#': '' }],
  ['https://a.example/x', {}],
  [' "https://a.example/?a=1"', { a: '1' }],
])('the parameters of %s', (address, parameters) =>
  expect(JSON.parse(FourthBatchDeveloperTools.parseQuery(address).file)).toEqual(parameters),
)

test('repeated parameters are shown in a list of their own', () => {
  expect(FourthBatchDeveloperTools.parseQuery('a=1&a=2&b').text).toBe('a（2 个值）：\n  · 1\n  · 2\nb：')
  expect(FourthBatchDeveloperTools.parseQuery('https://a.example/?').text).toBe('没有解析到任何查询参数')
  expect(() => FourthBatchDeveloperTools.parseQuery(' ')).toThrow('请输入 URL 或查询字符串')
})

test('HTML character references', async () => {
  expect(FourthBatchDeveloperTools.encodeHtmlEntities(`&amp;<a href="x">'`)).toBe(
    '&amp;amp;&lt;a href=&quot;x&quot;&gt;&#39;',
  )
  expect(await FourthBatchDeveloperTools.decodeHtmlEntities('&#65;&#x1F600;&lt;&nbsp;&amp;lt; &copy;&mdash;')).toBe(
    'A😀<\u00a0&lt; ©—',
  )
  const unknown = '&#12a; &#x110000; &nothing; & &;'
  expect(await FourthBatchDeveloperTools.decodeHtmlEntities(unknown)).toBe(unknown)
})

test('escapes are read back, whichever rule wrote them', () => {
  const text = `"C:\\new" it's\r\n\t你好`
  expect(FourthBatchDeveloperTools.escapeString(text, true)).toBe(`\\"C:\\\\new\\" it's\\r\\n\\t你好`)
  expect(FourthBatchDeveloperTools.escapeString(text, false)).toBe(`"C:\\\\new" it\\'s\\r\\n\\t你好`)
  for (const json of [true, false]) {
    const escaped = FourthBatchDeveloperTools.escapeString(text, json)
    expect(FourthBatchDeveloperTools.unescapeString(escaped)).toBe(text)
  }
  for (const wrong of ['\\x41', 'a\\', '\\u12']) {
    expect(() => FourthBatchDeveloperTools.unescapeString(wrong)).toThrow('字符串包含无效转义序列')
  }
})

test('permissions', () => {
  expect(FourthBatchDeveloperTools.chmod(0, 5, 5)).toBe(55)
  expect([755, 55, 7].map(FourthBatchDeveloperTools.chmodSymbolic)).toEqual(['rwxr-xr-x', '---r-xr-x', '------rwx'])
})

test('versions in the order that semver.org gives', () => {
  const versions = `1.0.0-alpha 1.0.0-alpha.1 1.0.0-alpha.beta 1.0.0-beta 1.0.0-beta.2 1.0.0-beta.11 1.0.0-rc.1 1.0.0
    1.0.1 1.9.0 1.10.0 2.0.0 2.1.0 2.1.1`.split(/\s+/)
  for (const [at, a] of versions.entries()) {
    const order = versions.map((b) => FourthBatchDeveloperTools.compareSemver(a, b))
    expect(order, a).toEqual(versions.map((_, other) => Math.sign(at - other)))
  }
  expect(FourthBatchDeveloperTools.compareSemver(' v01.2.3+a', 'V１。2.3+b')).toBe(0)
  for (const wrong of ['1.2', 'x1.2.3', '']) {
    expect(() => FourthBatchDeveloperTools.compareSemver('1.0.0', wrong)).toThrow(`无效的语义化版本：${wrong}`)
  }
})

test.each([
  ['1 to 5 by 2', '1 3 5'],
  ['5 to 1 by -2', '5 3 1'],
  ['1 to 1 by 7', '1'],
  ['0 to 0.3 by 0.1', '0 0.1 0.2 0.3'],
  ['1 to 3 by 0.5', '1 1.5 2 2.5 3'],
  ['1.0 to 2 by 0.5', '1.0 1.5 2.0'],
  ['0 to 3e-7 by 1.5e-7', '0 1.5e-7 3e-7'],
  ['-1 to 1.5 by 1', '-1 0 1'],
  ['9007199254740993 to 9007199254740994 by 1', '9007199254740993 9007199254740994'],
])('the sequence from %s', (given, numbers) => {
  const [start = 0, end = 0, step = 0] = given.split(/ to | by /).map(parseNumber)
  expect(FourthBatchDeveloperTools.numberSequence(start, end, step).map(numberText).join(' ')).toBe(numbers)
})

test('a sequence has a step in its direction and at most 10,000 numbers', () => {
  const { numberSequence } = FourthBatchDeveloperTools
  expect(numberSequence(1n, 10_000n, 1n)).toHaveLength(10_000)
  expect(() => numberSequence(1n, 10_001n, 1n)).toThrow('序列不能超过 10000 项')
  expect(() => numberSequence(1n, 2n, 0n)).toThrow('步长不能为 0')
  expect(() => numberSequence(1n, 5n, -1n)).toThrow('步长方向与起止值不一致')
})
