import { FormatError } from '@/core/errors'
import { trim, withoutUnseen } from '@/core/text'
import { addHeader, basicCredentials, headerLines, readHeader } from './http_headers'
import { type Report, record, report } from './report'
import { shellWords } from './shell_words'

/** What the command sends to a site. */
export function parseCurl(text: string): Report {
  if (/^\s*(?:\$session\b|Invoke-WebRequest\b|(?:await )?fetch\()/i.test(text))
    throw new FormatError('这不是 cURL 命令，请在浏览器的网络面板中复制为 cURL')
  const [program = '', ...words] = shellWords(withShellQuotes(fromPowerShell(fromWindows(withoutPrompt(text)))))
  if (!/^curl(?:\.exe)?$/i.test(program)) throw new FormatError('请输入以 curl 开头的命令')
  const all = [...optionsIn(words)]
  const next = all.findIndex(([name]) => name === 'next')
  const options = next < 0 ? all : all.slice(0, next)
  const valuesOf = (wanted: string) => options.flatMap(([name, value]) => (name === wanted ? [value] : []))
  const has = (wanted: string) => valuesOf(wanted).length > 0

  const url = valuesOf('url').map(withScheme).findLast(Boolean)
  if (url === undefined) throw new FormatError('命令中没有有效 URL')
  const data = options.filter(([name]) => name in separators)
  const joined = data.map(([name, value], at) => (at > 0 ? separators[name] : '') + dataText(name, value)).join('')
  const isQuery = has('get') && joined !== ''
  const query = [...valuesOf('url-query').map(queryText), ...(isQuery ? [joined] : [])].join('&')
  const address = query ? `${url}${url.includes('?') ? '&' : '?'}${query}` : url
  const body = isQuery ? '' : joined
  const usualMethod = methods.find(([option]) => has(option))?.[1] ?? (data.length > 0 ? 'POST' : 'GET')
  const method = valuesOf('request').at(-1)?.toUpperCase() ?? usualMethod
  const headers = headersOf(isQuery ? options.filter(([name]) => !(name in separators)) : options)
  const found = report(record({ method, url: address, headers, body }), [
    `请求方式：${method}`,
    `请求地址：${address}`,
    `请求头：${headers.size > 0 ? '' : '无'}`,
    ...headerLines(headers).map((line) => `  ${line}`),
    `请求体：${body || '无'}`,
  ])
  return next < 0 ? found : { ...found, note: '命令中有多个请求，只解析了第一个' }
}

/** As in "$ curl", "root@host:~# curl" and "C:\\>curl". Signs that nobody sees would belong to the address. */
function withoutPrompt(text: string): string {
  return trim(withoutUnseen(text)).replace(/^(?!curl)[^'"\n]*?[$%>#]\s*(?=curl)/i, '')
}

/** Phones and articles make one dash of the hyphens before an option. Short ones are seldom more than three together. */
function withHyphens(word: string): string {
  const [, name] = /^[–—]+-?([a-z].*)/is.exec(word) ?? []
  if (!name) return word
  return /^(?:[a-z][a-z\d.-]{3,}|get|url)$/.test(name) ? `--${name}` : `-${name}`
}

/** Browsers on Windows copy for its own shell, which escapes with "^" and goes on in the next line after one. */
function fromWindows(text: string): string {
  if (!/\^["\r\n]/.test(text)) return text
  const joined = text.replace(/\^\r?\n(?!\r?\n)/g, ' ')
  // An escaped line break is written twice.
  return /\^"/.test(text) ? joined.replace(/\^(?:(\r?\n)\r?\n|([\s\S]))/g, '$1$2') : joined
}

/** Its sign for both, an escape and a line that goes on, is "`". Other shells have commands between two of them. */
function fromPowerShell(text: string): string {
  if (!/`\r?\n|[{[:,]\s*`"/.test(text)) return text
  return text.replace(/`(?:\r?\n|(.))/g, (_, character = ' ') => (character === '"' ? '\\"' : character))
}

/** curl takes an address without a scheme for one of the web. */
function withScheme(word: string): string | undefined {
  if (/^https?:\/\//i.test(word)) return word
  const isAddress = /^(?:[\w-]+\.)*[\w-]+(?::\d+)?(?:[/?]|$)/.test(word) && /[.:]|^localhost/.test(word)
  return isAddress ? `http://${word}` : undefined
}

/** Articles and chats turn all quotation marks of a command into curly ones. */
function withShellQuotes(text: string): string {
  return /["']/.test(text) ? text : text.replace(/[“”]/g, '"').replace(/[‘’]/g, "'")
}

/** Options that bring a method along. The first one here decides. */
const methods = [
  ['head', 'HEAD'],
  ['get', 'GET'],
  ['upload-file', 'PUT'],
] as const

/** What stands between the pieces of the body, by the option that brings the later one. */
const separators: Readonly<Record<string, string>> = {
  data: '&',
  'data-ascii': '&',
  'data-binary': '&',
  'data-raw': '&',
  'data-urlencode': '&',
  form: '\n',
  'form-string': '\n',
  json: '',
}

function dataText(option: string, value: string): string {
  const [, name = '', content = ''] = /^(?:([^=@]*=))?(.*)$/s.exec(value) ?? []
  return option === 'data-urlencode' ? (name === '=' ? '' : name) + encodeURIComponent(content) : value
}

/** Behind a "+" it stands as it shall be sent. */
function queryText(value: string): string {
  return value.startsWith('+') ? value.slice(1) : dataText('data-urlencode', value)
}

const formData = (): readonly Option[] => [['Content-Type', 'multipart/form-data']]
const urlEncoded = (): readonly Option[] => [['Content-Type', 'application/x-www-form-urlencoded']]

/** Headers that options bring along, unless the command sets them itself. */
const impliedHeaders: Readonly<Record<string, (value: string) => readonly Option[]>> = {
  // Without "=" it names a file.
  cookie: (value) => (value.includes('=') ? [['Cookie', value]] : []),
  data: urlEncoded,
  'data-ascii': urlEncoded,
  'data-binary': urlEncoded,
  'data-raw': urlEncoded,
  'data-urlencode': urlEncoded,
  form: formData,
  'form-string': formData,
  json: () => [
    ['Content-Type', 'application/json'],
    ['Accept', 'application/json'],
  ],
  'oauth2-bearer': (value) => [['Authorization', `Bearer ${value}`]],
  range: (value) => [['Range', `bytes=${value}`]],
  referer: (value) => [['Referer', value]],
  user: (value) => [['Authorization', basicCredentials(value)]],
  'user-agent': (value) => [['User-Agent', value]],
}

/** With these the server is asked first, and no password is sent as it is. */
const otherLogins = new Set(['anyauth', 'digest', 'negotiate', 'ntlm'])

function headersOf(options: readonly Option[]): Map<string, string> {
  const headers = new Map<string, string>()
  const hasOtherLogin = options.some(([name]) => otherLogins.has(name))
  for (const [name, value] of options) {
    // Behind a name without a value curl wants a semicolon.
    const header = name === 'header' && readHeader(value.replace(/^([\w-]+);$/, '$1:'))
    if (header) addHeader(headers, ...header)
  }
  const names = new Set([...headers.keys()].map((name) => name.toLowerCase()))
  for (const [option, value] of options) {
    if (option === 'user' && hasOtherLogin) continue
    for (const [name, text] of impliedHeaders[option]?.(value) ?? []) {
      if (!names.has(name.toLowerCase())) headers.set(name, text)
    }
  }
  return headers
}

type Option = readonly [name: string, value: string]

const longNames: Readonly<Record<string, string>> = {
  ':': 'next',
  A: 'user-agent',
  F: 'form',
  G: 'get',
  H: 'header',
  I: 'head',
  T: 'upload-file',
  X: 'request',
  b: 'cookie',
  d: 'data',
  e: 'referer',
  r: 'range',
  u: 'user',
}

/** Options that a value follows. */
const shortWithValue = /^[AbcCdDeEFhHKmoPQrtTuUwxXyYz]$/
const longWithValue = new Set(
  `abstract-unix-socket alt-svc aws-sigv4 cacert capath cert cert-type ciphers config connect-timeout connect-to
  continue-at cookie cookie-jar create-file-mode crlfile curves data data-ascii data-binary data-raw
  data-urlencode delegation dns-interface dns-ipv4-addr dns-ipv6-addr dns-servers doh-url dump-header egd-file
  engine etag-compare etag-save expect100-timeout form form-string ftp-account ftp-alternative-to-user
  ftp-method ftp-port ftp-ssl-ccc-mode happy-eyeballs-timeout-ms header help hostpubmd5 hostpubsha256 hsts
  interface json keepalive-time key key-type krb libcurl limit-rate local-port login-options mail-auth mail-from
  mail-rcpt max-filesize max-redirs max-time netrc-file noproxy oauth2-bearer output output-dir parallel-max
  pass pinnedpubkey proto proto-default proto-redir proxy-cacert proxy-capath proxy-cert proxy-cert-type
  proxy-ciphers proxy-crlfile proxy-header proxy-key proxy-key-type proxy-pass proxy-pinnedpubkey
  proxy-service-name proxy-tls13-ciphers proxy-tlsauthtype proxy-tlspassword proxy-tlsuser proxy-user proxy1.0
  pubkey quote random-file range rate referer request request-target resolve retry retry-delay retry-max-time
  sasl-authzid service-name socks4 socks4a socks5 socks5-gssapi-service socks5-hostname speed-limit speed-time
  stderr telnet-option tftp-blksize time-cond tls-max tls13-ciphers tlsauthtype tlspassword tlsuser trace trace
  trace-ascii unix-socket upload-file url url-query user user-agent write-out`.split(/\s+/),
)

/** By their long names. A word that belongs to no option is an address. */
function* optionsIn(words: readonly string[]): Generator<Option> {
  const rest = words.values()
  for (const written of rest) {
    const word = withHyphens(written)
    if (word.startsWith('--')) {
      const name = word.slice(2)
      yield [name, longWithValue.has(name) ? (rest.next().value ?? '') : '']
    } else if (word.startsWith('-')) {
      yield* shortOptions(word.slice(1), () => rest.next().value ?? '')
    } else yield ['url', word]
  }
}

/** "sXPOST" stands for "-s -X POST". */
function* shortOptions(letters: string, next: () => string): Generator<Option> {
  for (const [at, letter] of [...letters].entries()) {
    const hasValue = shortWithValue.test(letter)
    const value = hasValue ? letters.slice(at + 1) || next() : ''
    yield [longNames[letter] ?? letter, value]
    if (hasValue) return
  }
}
