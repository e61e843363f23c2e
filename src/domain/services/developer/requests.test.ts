import { execFileSync } from 'node:child_process'
import { expect, test } from 'vitest'
import { parseCurl } from './curl_command'
import { httpAuthHeader, parseHttpHeaders, requestHeaders } from './http_headers'
import { shellWords } from './shell_words'
import { analyzeUrl } from './url_structure'

const read = ({ file }: { file: string }) => JSON.parse(file)

test.each([
  ['GET /index.html HTTP/1.1\r\nHost: a\r\n\r\nAccept: */*', 'GET /index.html HTTP/1.1', { Host: 'a', Accept: '*/*' }],
  ['HTTP/1.1 200 OK\nContent-Type: text/html', 'HTTP/1.1 200 OK', { 'Content-Type': 'text/html' }],
  ['GET http://a.example:80/ HTTP/1.1\nHost: a', 'GET http://a.example:80/ HTTP/1.1', { Host: 'a' }],
  ['Upgrade: HTTP/2.0', null, { Upgrade: 'HTTP/2.0' }],
  ['Host：a:8080\nAccept: ：', null, { Host: 'a:8080', Accept: '：' }],
  ['Host: a:8080\nAccept: b\naccept: c', null, { Host: 'a:8080', Accept: 'b, c' }],
  [':method: GET\nAccept: b', null, { ':method': 'GET', Accept: 'b' }],
  ['referer:\nhttps://a.example/\naccept:\n*/*', null, { referer: 'https://a.example/', accept: '*/*' }],
  ['accept\n*/*\nhost\na:80', null, { accept: '*/*', host: 'a:80' }],
  ['[{"name":"Accept","value":"*/*"},{"name":"Host","value":"a"}]', null, { Accept: '*/*', Host: 'a' }],
  ['{"method":"GET","headers":[{"name":"Host","value":"a"}]}', null, { Host: 'a' }],
  ['{"Host":"a"}', null, { Host: 'a' }],
  ['Received: by a\n\tfor b: c\nTo: d\n\n{"e": 1}\nf', null, { Received: 'by a for b: c', To: 'd' }],
  ['Set-Cookie: a=1, b\nSet-Cookie: c=2', null, { 'Set-Cookie': 'a=1, b\nc=2' }],
])('reads the head %j', (text, startLine, headers) => {
  expect(read(parseHttpHeaders(text))).toEqual({ startLine, headers })
})

test.each([
  ['{"A":1,"B":"c"}', { A: '1', B: 'c' }],
  [':authority: a\nA: 1\n\nB：c', { A: '1', B: 'c' }],
  ['\n', {}],
])('the headers %j go out with a request', (text, headers) => expect(requestHeaders(text)).toEqual(headers))

test('the whole talk with a server is read, without the notes between', () => {
  const talk = [
    '* Trying ::1',
    '> GET / HTTP/1.1',
    '> Host: a',
    '> ',
    '* Done',
    '< HTTP/1.1 200 OK',
    '< Age: 1',
    '< ',
    'x',
  ]
  const { text, file } = parseHttpHeaders(talk.join('\n'))
  expect(text).toBe('请求行：GET / HTTP/1.1\nHost：a\n\n请求行：HTTP/1.1 200 OK\nAge：1')
  expect(JSON.parse(file)).toEqual([
    { startLine: 'GET / HTTP/1.1', headers: { Host: 'a' } },
    { startLine: 'HTTP/1.1 200 OK', headers: { Age: '1' } },
  ])
})

test.each([
  [' \n', '请求头不能为空'],
  ['Host: a\n: x', '无效 Header：: x'],
])('refuses the head %j', (text, message) => {
  expect(() => parseHttpHeaders(text)).toThrow(message)
})

test('words are those of a shell', () => {
  const command = String.raw`curl 'it''s' "a \"b\" \n $ c" d\ e \
  --data f"g"'h' $'l\'1\nl2\x21' ""`
  const words = execFileSync('bash', ['-c', command.replace('curl', `LC_ALL=C.UTF-8 printf '%s\\0'`)])
  expect(shellWords(command)).toEqual(['curl', ...words.toString().split('\0').slice(0, -1)])
})

test.each([' > out.json', ' | jq .a -d', '; curl b', ' && b', ' 2>b'])('words end before %j', (rest) => {
  expect(shellWords(`curl a?b=1&c=2;3${rest}`)).toEqual(['curl', 'a?b=1&c=2;3'])
})

const url = 'https://a.example/x'
const urlEncoded = { 'Content-Type': 'application/x-www-form-urlencoded' }

test.each([
  [
    `curl '${url}' -H 'Accept: text/html' --data-raw '{"a":1}'`,
    'POST',
    { Accept: 'text/html', ...urlEncoded },
    '{"a":1}',
  ],
  [`curl ${url} -d a=1 -X put -H 'A;'`, 'PUT', { A: '', ...urlEncoded }, 'a=1'],
  [`curl “${url}” -d ‘{“a”:1}’`, 'POST', urlEncoded, '{"a":1}'],
  [`$ curl.exe —request PUT “${url}”\u200b –H “A: 1” –d—`, 'PUT', { A: '1', ...urlEncoded }, '—'],
  [`curl -XGET ${url} -d '{"size":1}'`, 'GET', urlEncoded, '{"size":1}'],
  [
    `curl -sSLd a=1 --data-binary $'b\\n\\u4f60' ${url} -e https://other.example/`,
    'POST',
    { Referer: 'https://other.example/', ...urlEncoded },
    'a=1&b\n你',
  ],
  [
    `curl --json '{"a":' --json '1}' -H 'accept: */*' ${url}`,
    'POST',
    { accept: '*/*', 'Content-Type': 'application/json' },
    '{"a":1}',
  ],
  [`CURL \\\n  ${url} \\\n -u me:pw -b a=1 -I`, 'HEAD', { Authorization: 'Basic bWU6cHc=', Cookie: 'a=1' }, ''],
  [`curl -o out.html --url "${url}" --data-urlencode 'q=你 好&'`, 'POST', urlEncoded, 'q=%E4%BD%A0%20%E5%A5%BD%26'],
  [
    `curl ^"${url}^" ^\r\n  -H ^"accept: */*^" ^\r\n  --data-raw ^"^{^\\^"a^\\^":^\\^"1^&2^\\^"^}^"`,
    'POST',
    { accept: '*/*', ...urlEncoded },
    '{"a":"1&2"}',
  ],
  [
    `PS C:\\Users\\me> curl.exe "${url}" \`\r\n  --oauth2-bearer t \`\r\n  --json "{\`"a\`":1}"`,
    'POST',
    { Authorization: 'Bearer t', 'Content-Type': 'application/json', Accept: 'application/json' },
    '{"a":1}',
  ],
  [`root@host:~# curl ${url}`, 'GET', {}, ''],
  [`curl --digest -u me:pw ${url} -d 👨‍👩‍👧\u200d --next -XPUT https://b.example`, 'POST', urlEncoded, '👨‍👩‍👧'],
  [`C:\\>curl ${url}`, 'GET', {}, ''],
  [`curl ${url} -F a=1`, 'POST', { 'Content-Type': 'multipart/form-data' }, 'a=1'],
  [`curl "${url}" ^\n  -H "accept: */*" --max-time 10`, 'GET', { accept: '*/*' }, ''],
])('reads the command %s', (command, method, headers, body) => {
  expect(read(parseCurl(command))).toEqual({ method, url, headers, body })
})

test.each(['localhost:8080/x', '127.0.0.1', 'a.example/x?y=1'])('%s is an address of the web', (address) => {
  expect(read(parseCurl(`curl -s ${address}`)).url).toBe(`http://${address}`)
})

// As Python's own codec writes them
test.each([
  ['https://xn--fsqu00a.xn--fiqs8s/', '主机：xn--fsqu00a.xn--fiqs8s（例子.中国）'],
  ['https://例子.中国/', '主机：例子.中国（xn--fsqu00a.xn--fiqs8s）'],
  ['https://a.xn--bcher-kva.example/', '主机：a.xn--bcher-kva.example（a.bücher.example）'],
  ['https://xn--99999999.example/', '主机：xn--99999999.example'],
])('the host of %s is told both ways', (address, line) => expect(analyzeUrl(address).text).toContain(`${line}\n`))

test('parts of the query come apart from the address', () => {
  const command = `curl ${url} --url-query 'a=b c' --url-query +d=%20 -r 0-9`
  expect(read(parseCurl(command))).toMatchObject({ url: `${url}?a=b%20c&d=%20`, headers: { Range: 'bytes=0-9' } })
})

test('with -G the data belongs to the address', () => {
  expect(read(parseCurl(`curl -G ${url}?a=1 -d b=2 -d c=3`))).toMatchObject({
    method: 'GET',
    url: `${url}?a=1&b=2&c=3`,
    headers: {},
    body: '',
  })
})

test.each([
  [`wget ${url}`, '请输入以 curl 开头的命令'],
  ['', '请输入以 curl 开头的命令'],
  [`fetch("${url}", {});`, '这不是 cURL 命令，请在浏览器的网络面板中复制为 cURL'],
  ['curl -v', '命令中没有有效 URL'],
  [`curl ${url} -H 'Accept`, "命令中的引号 ' 没有成对出现"],
])('refuses the command %s', (command, message) => {
  expect(() => parseCurl(command)).toThrow(message)
})

test.each([
  [
    ' HTTPS://me:pw@A.example:443/a//b%20c?a=1&a=2&b&10=x+y#end ',
    {
      scheme: 'https',
      userInfo: 'me:pw',
      host: 'a.example',
      port: null,
      path: '/a//b%20c',
      segments: ['a', 'b c'],
      query: { 10: ['x y'], a: ['1', '2'], b: [''] },
      fragment: 'end',
      origin: 'https://a.example',
    },
  ],
  ['<https：//a.\u200bexample/?a=1&amp;b=2>', { host: 'a.example', query: { a: ['1'], b: ['2'] } }],
  [
    'http://a.example:8443?q=%C4%E3',
    { port: 8443, path: '', segments: [], query: { q: ['你'] }, origin: 'http://a.example:8443' },
  ],
])('takes %s apart', (text, parts) => {
  expect(read(analyzeUrl(text))).toMatchObject(parts)
})

test.each(['mailto:a@b.example', 'a.example/x', 'https:///x', ''])('%s is no complete address', (text) => {
  expect(() => analyzeUrl(text)).toThrow('请输入包含协议的完整 URL')
})

test.each([
  ['Basic', 'Aladdin', 'open sesame', 'Authorization: Basic QWxhZGRpbjpvcGVuIHNlc2FtZQ=='],
  ['Basic', '你', '', 'Authorization: Basic 5L2gOg=='],
  ['Bearer', ' t ', '', 'Authorization: Bearer t'],
  ['Bearer', 'authorization: bearer t', '', 'Authorization: Bearer t'],
  ['API Key', ' X-Api-Key ', ' v ', 'X-Api-Key: v'],
] as const)('%s names %j and %j', (scheme, first, second, expected) => {
  expect(httpAuthHeader(scheme, first, second)).toBe(expected)
})

test('a token and a key must be there', () => {
  expect(() => httpAuthHeader('Bearer', ' ', 'x')).toThrow('Token 不能为空')
  expect(() => httpAuthHeader('API Key', 'x', ' ')).toThrow('Header 名称和值不能为空')
})
