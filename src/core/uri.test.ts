import { expect, test } from 'vitest'
import { FormatError } from './errors'
import { parseUri, percentDecode, queryParameters, queryText, uriText } from './uri'

// As in RFC 3986, section 5.4
test.each([
  ['.', 'http://a/b/c/'],
  ['./', 'http://a/b/c/'],
  ['..', 'http://a/b/'],
  ['../', 'http://a/b/'],
  ['../g', 'http://a/b/g'],
  ['../..', 'http://a/'],
  ['../../../g', 'http://a/g'],
  ['g.', 'http://a/b/c/g.'],
  ['..g', 'http://a/b/c/..g'],
  ['./../g', 'http://a/b/g'],
  ['./g/.', 'http://a/b/c/g/'],
  ['g/../h', 'http://a/b/c/h'],
  ['g;x=1/../y', 'http://a/b/c/y'],
  ['g?y/../x', 'http://a/b/c/g?y/../x'],
  ['g#s/../x', 'http://a/b/c/g#s/../x'],
])('http://a/b/c/%s is %s', (path, address) => {
  const uri = parseUri(`http://a/b/c/${path}`)
  expect(uri && uriText(uri)).toBe(address)
})

test('the parts of an address', () => {
  expect(parseUri('HTTPS://Me:pw@Host.Example:8443/a b/%E4?q=你&p=5%#x#y')).toEqual({
    scheme: 'https',
    authority: { userInfo: 'Me:pw', host: 'host.example', port: 8443 },
    path: '/a%20b/%E4',
    query: 'q=%E4%BD%A0&p=5%25',
    fragment: 'x%23y',
  })
  expect(parseUri('https://例子.中国:443')?.authority).toEqual({ userInfo: '', host: '例子.中国', port: undefined })
  expect(parseUri('mailto:a@b.example')).toEqual({ scheme: 'mailto', path: 'a@b.example' })
})

// RFC 3986, section 1.1.2
test.each([
  'ftp://ftp.is.co.za/rfc/rfc1808.txt',
  'http://www.ietf.org/rfc/rfc2396.txt',
  'ldap://[2001:db8::7]/c=GB?objectClass?one',
  'mailto:John.Doe@example.com',
  'news:comp.infosystems.www.servers.unix',
  'tel:+1-816-555-1212',
  'telnet://192.0.2.16:80/',
  'urn:oasis:names:specification:docbook:dtd:xml:4.1.2',
  'file:///etc/hosts',
])('%s is read and written back', (text) => {
  expect(uriText(parseUri(text) ?? { scheme: '', path: '' })).toBe(text)
})

test.each([
  '1http://a',
  ':a',
  'http://a b/',
  'http://good.example\\@bad.example/',
  'http://a@b@c/',
  'http://a:b/',
  'http://a:65536/',
  'http://[::1/',
  'http://%zz/',
])('%j is no address', (text) => {
  expect(parseUri(text)).toBeUndefined()
})

test('query parameters and escapes are decoded strictly', () => {
  expect(queryParameters('a+b=c%20d&&a=1=2&=x&%E4%BD%A0')).toEqual([
    ['a b', 'c d'],
    ['a', '1=2'],
    ['', 'x'],
    ['你', ''],
  ])
  expect(percentDecode('%u4F60%20%E9')).toBe('你 é')
  expect(percentDecode('%C4%E3 a')).toBe('你 a')
  for (const text of ['你', '%', '%zz', '%ff']) expect(() => percentDecode(text)).toThrow(FormatError)
})

test('names and values are written as some services insist on', () => {
  expect(queryText({ a: "1*2 ~'&(+)", 'b c': '你😀' })).toBe('a=1%2A2+~%27%26%28%2B%29&b+c=%E4%BD%A0%F0%9F%98%80')
})
