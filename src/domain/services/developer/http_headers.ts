import { encodeUtf8, toBase64 } from '@/core/bytes'
import { FormatError } from '@/core/errors'
import { splitLines, trim } from '@/core/text'
import { type Report, record, report } from './report'

const fieldName = /^:?[\w-]+\s*:/

/** The head of a request or an answer: its first line and its fields. */
export function parseHttpHeaders(text: string): Report {
  const { lines, hasMore } = headOf(text)
  const [first] = lines
  if (first === undefined) throw new FormatError('请求头不能为空')
  const hasStart = !first.includes(':') || /^HTTP\/|^[A-Z]+ \S+ HTTP\/[\d.]+\s*$/.test(first)
  const headers = new Map<string, string>()
  for (const line of hasStart ? lines.slice(1) : lines) {
    const header = readHeader(line)
    if (!header) throw new FormatError(`无效 Header：${line}`)
    addHeader(headers, ...header)
  }
  const found = report(record({ startLine: hasStart ? trim(first) : null, headers }), [
    hasStart && `请求行：${trim(first)}`,
    ...headerLines(headers),
  ])
  return hasMore ? { ...found, note: '空行之后的内容不属于请求头，没有解析' } : found
}

/** One line for each field. What follows behind an empty line may be more fields, a body or the next answer. */
function headOf(text: string): { lines: string[]; hasMore: boolean } {
  const written = splitLines(text)
  const lines: string[] = []
  for (const [at, line] of written.entries()) {
    if (trim(line) === '') continue
    const isField = fieldName.test(trim(line))
    if (lines.length > 1 && !isField && trim(written[at - 1] ?? '') === '') return { lines, hasMore: true }
    if (lines.length > 0 && !isField && /^[ \t]/.test(line)) lines.push(`${lines.pop()} ${trim(line)}`)
    else lines.push(line)
  }
  return { lines: joinPairs(lines), hasMore: false }
}

/** Browsers' tools copy each name with its colon in one line, and its value in the next. */
function joinPairs(lines: string[]): string[] {
  const names = lines.filter((_, at) => at % 2 === 0)
  const arePairs = lines.length % 2 === 0 && names.every((name) => /^:?[\w-]+:$/.test(trim(name)))
  return arePairs ? names.map((name, at) => `${trim(name)} ${lines[at * 2 + 1]}`) : lines
}

/** "Name: value"; undefined where there is no name. */
export function readHeader(line: string): [name: string, value: string] | undefined {
  // The names of HTTP/2's own fields, such as ":authority", begin with one.
  const colon = line.indexOf(':', 1)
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
    case 'Bearer':
      if (name === '') throw new FormatError('Token 不能为空')
      return `Authorization: Bearer ${name}`
    case 'API Key':
      if (name === '' || value === '') throw new FormatError('Header 名称和值不能为空')
      return `${name}: ${value}`
  }
}

export function basicCredentials(userAndPassword: string): string {
  return `Basic ${toBase64(encodeUtf8(userAndPassword))}`
}
