import { encodeUtf8, toBase64 } from '@/core/bytes'
import { FormatError } from '@/core/errors'
import { type JsonObject, type JsonValue, jsonIn, plainText, writeJson } from '@/core/json'
import { splitLines, trim } from '@/core/text'
import { parseNamedJson } from './named_json'
import { type Report, record, report } from './report'

/** Those for a request, as a JSON object or in lines as browsers show them. Browsers set the ones with a colon in front. */
export function requestHeaders(text: string): Record<string, string> {
  if (trim(text) === '') return {}
  const headers = /^\s*:?[\w-]+\s*(?:[:：]|[\r\n])/.test(text)
    ? readHead(headOf(splitLines(text)).lines).headers
    : parseNamedJson(text, 'Headers')
  if (!(headers instanceof Map)) throw new FormatError('Headers 必须是 JSON 对象')
  const entries = Array.from(headers, ([name, value]) => [name, typeof value === 'string' ? value : writeJson(value)])
  return Object.fromEntries(entries.filter(([name]) => !name?.startsWith(':')))
}

const fieldName = /^:?[\w-]+\s*[:：]/

const startLine = /^(?:HTTP\/|[A-Z]+ \S+ HTTP\/[\d.]+\s*$)/

/** The heads of requests and answers: their first lines and their fields. */
export function parseHttpHeaders(text: string): Report {
  const heads: JsonObject[] = []
  const lines: string[] = []
  let rest: readonly string[] = asSent(splitLines(fromJson(text)))
  do {
    const head = headOf(rest)
    const { start, headers } = readHead(head.lines)
    heads.push(record({ startLine: start, headers }))
    lines.push(
      ...(heads.length > 1 ? [''] : []),
      ...(start === null ? [] : [`请求行：${start}`]),
      ...headerLines(headers),
    )
    rest = head.rest
  } while (startLine.test(rest[0] ?? ''))
  const [first = null] = heads
  const found = report(heads.length > 1 ? heads : first, lines)
  return rest.length > 0 ? { ...found, note: '空行之后的内容不属于请求头，没有解析' } : found
}

/** Browsers record a request (HAR) with a list of names and values, and code often has an object. */
function fromJson(text: string): string {
  const value = jsonIn(text)
  const fields = (value instanceof Map && value.get('headers')) || value
  if (fields instanceof Map) return linesOf([...fields])
  if (!Array.isArray(fields)) return text
  return linesOf(fields.flatMap((item) => (item instanceof Map ? [[item.get('name'), item.get('value')]] : [])))
}

function linesOf(fields: readonly (JsonValue | undefined)[][]): string {
  return fields.map((field) => field.map((part = '') => plainText(part)).join(': ')).join('\n')
}

/** Without the marks and notes of programs that show their talk with a server, and without the command before it. */
function asSent(lines: string[]): string[] {
  const isMarked = lines.some((line) => /^[<>] /.test(line) && startLine.test(line.slice(2)))
  if (isMarked) return lines.flatMap((line) => (/^[<>](?: |$)/.test(line) ? [line.slice(2)] : []))
  const start = lines.findIndex((line) => startLine.test(line))
  const isCommand = lines.slice(0, Math.max(start, 0)).some((line) => trim(line) !== '' && !fieldName.test(trim(line)))
  return isCommand ? lines.slice(start) : lines
}

function readHead(lines: readonly string[]): { start: string | null; headers: Map<string, string> } {
  const [first] = lines
  if (first === undefined) throw new FormatError('请求头不能为空')
  const hasStart = !/[:：]/.test(first) || startLine.test(first)
  const headers = new Map<string, string>()
  for (const line of hasStart ? lines.slice(1) : lines) {
    const header = readHeader(line)
    if (!header) throw new FormatError(`无效 Header：${line}`)
    addHeader(headers, ...header)
  }
  return { start: hasStart ? trim(first) : null, headers }
}

/** One line for each field. What follows behind an empty line may be more fields, a body or the next head. */
function headOf(written: readonly string[]): { lines: string[]; rest: readonly string[] } {
  const lines: string[] = []
  for (const [at, line] of written.entries()) {
    if (trim(line) === '') continue
    const isField = fieldName.test(trim(line))
    if (lines.length > 1 && !isField && trim(written[at - 1] ?? '') === '')
      return { lines: joinPairs(lines), rest: written.slice(at) }
    if (lines.length > 0 && !isField && /^[ \t]/.test(line)) lines.push(`${lines.pop()} ${trim(line)}`)
    else lines.push(line)
  }
  return { lines: joinPairs(lines), rest: [] }
}

/** Browsers' tools copy each name in one line, with or without its colon, and its value in the next. */
function joinPairs(lines: string[]): string[] {
  const names = lines.filter((_, at) => at % 2 === 0)
  const arePairs = lines.length % 2 === 0 && names.every((name) => /^:?[\w -]+:?$/.test(trim(name)))
  return arePairs ? names.map((name, at) => `${trim(name).replace(/:$/, '')}: ${lines[at * 2 + 1]}`) : lines
}

/** "Name: value"; undefined where there is no name. */
export function readHeader(line: string): [name: string, value: string] | undefined {
  // The names of HTTP/2's own fields, such as ":authority", begin with one.
  const colon = line.search(/(?<=.):|(?<=^\s*[\w-]+)：/)
  return colon > 0 ? [trim(line.slice(0, colon)), trim(line.slice(colon + 1))] : undefined
}

/** A repeated header means all its values; its name is the same in capitals and without. */
export function addHeader(headers: Map<string, string>, name: string, value: string): void {
  const known = [...headers.keys()].find((other) => other.toLowerCase() === name.toLowerCase())
  const before = headers.get(known ?? name)
  // Cookies may hold commas.
  const separator = name.toLowerCase() === 'set-cookie' ? '\n' : ', '
  headers.set(known ?? name, before === undefined ? value : before + separator + value)
}

export function headerLines(headers: ReadonlyMap<string, string>): string[] {
  return [...headers].flatMap(([name, values]) => values.split('\n').map((value) => `${name}：${value}`))
}

const authSchemes = ['Basic', 'Bearer', 'API Key'] as const

/** The header line that names a user, a token or a key to a service. */
export function httpAuthHeader(scheme: (typeof authSchemes)[number], first: string, second: string): string {
  const [name, value] = [trim(first), trim(second)]
  switch (scheme) {
    case 'Basic':
      return `Authorization: ${basicCredentials(`${first}:${second}`)}`
    case 'Bearer': {
      // It is often copied with what stands before it.
      const token = name.replace(/^(?:Authorization\s*:\s*)?Bearer\s+/i, '')
      if (token === '') throw new FormatError('Token 不能为空')
      return `Authorization: Bearer ${token}`
    }
    case 'API Key':
      if (name === '' || value === '') throw new FormatError('Header 名称和值不能为空')
      return `${name.replace(/\s*[:：]$/, '')}: ${value}`
  }
}

export function basicCredentials(userAndPassword: string): string {
  return `Basic ${toBase64(encodeUtf8(userAndPassword))}`
}
