import { FormatError, readOr } from '@/core/errors'
import { type JsonObject, type JsonValue, parseJson, plainText, writeJson } from '@/core/json'
import { normalizeLineBreaks, trim, trimEnd, trimStart } from '@/core/text'
import { isPrintable, quoteText, readNumber } from './scalars'

/**
 * The YAML that most configuration files are made of: mappings and lists, each level two blanks deeper, with texts,
 * numbers and comments.
 */
export function jsonToYaml(text: string): string {
  return writeYaml(parseJson(text))
}

export function yamlToJson(text: string, indented: boolean): string {
  return writeJson(parseYaml(text), indented ? 2 : 0)
}

/** Compressed it is JSON, which every YAML reader reads too, and so does this. */
export function formatYaml(text: string, compress: boolean): string {
  const document = readJson(text) ?? parseYaml(text)
  return compress ? writeJson(document) : writeYaml(document)
}

function readJson(text: string): JsonValue | undefined {
  try {
    return /^\s*[[{]/.test(text) ? parseJson(text) : undefined
  } catch {
    return undefined
  }
}

function writeYaml(value: JsonValue): string {
  let text = ''
  const write = (value: JsonValue[] | JsonObject, margin: string) => {
    if (Array.isArray(value)) for (const item of value) writeEntry('-', item, margin)
    else for (const [key, item] of value) writeEntry(`${writeText(key)}:`, item, margin)
  }
  const writeEntry = (start: string, item: JsonValue, margin: string) => {
    text += margin + start
    if (hasContent(item)) write(item, `${margin}  `)
    else text += ` ${writeScalar(item)}`
  }
  // Without quotes a text alone would be a key that lacks its colon.
  if (!hasContent(value)) return typeof value === 'string' ? quoteText(value) : writeScalar(value)
  write(value, '\n')
  return text.slice(1)
}

function hasContent(value: JsonValue): value is JsonValue[] | JsonObject {
  return Array.isArray(value) ? value.length > 0 : value instanceof Map && value.size > 0
}

function writeScalar(value: JsonValue): string {
  return typeof value === 'string' ? writeText(value) : plainText(value)
}

const marks = /^[-?\s]|\s$|[:#[\]{},&*!|>'"%@`]/
/** Other readers take more words for values than this one does. */
const typed = /^(?:null|true|false|yes|no|on|off|~|=|<<|\+?\.inf|\.nan|[+.]?\d[-+.\w]*|)$/i

function writeText(text: string): string {
  return marks.test(text) || typed.test(text) || !isPrintable(text) ? quoteText(text) : text
}

interface Line {
  readonly number: number
  readonly indent: number
  readonly content: string
}

function parseYaml(text: string): JsonValue {
  // The mark that files may begin with is no indentation.
  const source = normalizeLineBreaks(text).replace(/^\ufeff/, '')
  let at = 0
  let number = 0

  /** The next line that holds more than a comment. */
  const readLine = (): Line | undefined => {
    while (at < source.length) {
      const end = source.indexOf('\n', at)
      const line = source.slice(at, end < 0 ? undefined : end)
      at += line.length + 1
      number++
      const content = trimStart(line)
      if (content !== '' && !content.startsWith('#'))
        return { number, indent: line.length - content.length, content: trimEnd(content) }
    }
    return undefined
  }
  let next = readLine()

  const readBlock = (indent: number): JsonValue => {
    if (indent > deepest) throw new FormatError('YAML 嵌套层级过深')
    const items: JsonValue[] = []
    const members: JsonObject = new Map()
    const isList = next?.content.startsWith('-')
    for (let line = next; line && indentOf(line) >= indent; line = next) {
      if (line.content === '---') throw fault(line, '开始了另一个文档，一次只能处理一个')
      if (line.indent > indent) throw fault(line, '缩进层级无效')
      if (line.content.startsWith('-') !== isList) throw fault(line, isList ? '应为列表项' : '混用了列表与映射')
      if (isList) items.push(readItem(line))
      else members.set(...readMember(line))
    }
    return isList ? items : members
  }

  /** A value on its line, or what stands deeper on the next ones. */
  const readValue = (text: string, line: Line): JsonValue => {
    next = readLine()
    if (text !== '') return readScalar(text, line)
    return next && indentOf(next) > line.indent ? readBlock(next.indent) : null
  }

  const readMember = (line: Line): [key: string, value: JsonValue] => {
    const entry = splitEntry(line)
    if (!entry) throw fault(line, '缺少冒号')
    return [entry.key, readValue(entry.rest, line)]
  }

  const readItem = (line: Line): JsonValue => {
    const content = trimStart(line.content.slice(1))
    const column = line.indent + line.content.length - content.length
    const inner = { ...line, indent: column + (column % 2), content }
    if (!/^-(?:\s|$)/.test(content) && !splitEntry(inner)) return readValue(withoutComment(content), line)
    // The item is a list or a mapping that begins beside its "-": a block of its own.
    next = inner
    return readBlock(inner.indent)
  }

  if (next && withoutComment(next.content) === '---') next = readLine()
  const first = next
  if (!first) return new Map()
  const alone = withoutComment(first.content)
  if (isQuoted(alone) || typeof readScalar(alone, first) !== 'string') {
    const value = readValue(alone, first)
    if (next) throw fault(first, '缺少冒号')
    return value
  }
  const value = readBlock(indentOf(first))
  if (next) throw fault(next, '缩进无效')
  return value
}

/** JSON, too, is read no deeper than 500 levels. */
const deepest = 1000

function fault({ number }: Line, what: string): FormatError {
  return new FormatError(`第 ${number} 行${what}`)
}

function indentOf({ indent }: Line): number {
  if (indent % 2) throw new FormatError('YAML 缩进必须使用两个空格')
  return indent
}

const quotedText = /^(?:"[^"\\]*(?:\\.[^"\\]*)*"|'[^']*(?:''[^']*)*')/

function isQuoted(text: string): boolean {
  return text !== '' && quotedText.exec(text)?.[0] === text
}

/** A key, and what stands behind its colon without blanks and comment. */
function splitEntry(line: Line): { key: string; rest: string } | undefined {
  const { content } = line
  const start = quotedText.exec(content)?.[0].length ?? 0
  const end = start + content.slice(start).search(/:(?:\s|$)|(?:^|\s)#/)
  if (end < Math.max(start, 1) || content[end] !== ':') return undefined
  const key = trimEnd(content.slice(0, end))
  return { key: isQuoted(key) ? unquote(key, line) : key, rest: withoutComment(trim(content.slice(end + 1))) }
}

function withoutComment(text: string): string {
  const start = quotedText.exec(text)?.[0].length ?? 0
  const comment = text.slice(start).search(/(?:^|\s)#/)
  return comment < 0 ? text : trimEnd(text.slice(0, start + comment))
}

function unquote(text: string, line: Line): string {
  if (text.startsWith("'")) return text.slice(1, -1).replaceAll("''", "'")
  return String(readOr(`第 ${line.number} 行的双引号文本无效`, () => parseJson(text)))
}

const words = new Map<string, JsonValue>([
  ['null', null],
  ['~', null],
  ['true', true],
  ['false', false],
])

const unsupported: readonly (readonly [pattern: RegExp, fault: string])[] = [
  [/^[[{]/, '使用了流式写法，请把 [ ] 或 { } 中的内容逐行书写'],
  [/^[|>][-+\d]*$/, '使用了多行文本，请改为一行双引号文本，用 \\n 换行'],
  [/^[&*!]\w/, '使用了锚点、别名或标签，暂不支持'],
]

function readScalar(text: string, line: Line): JsonValue {
  const word = words.get(text)
  if (word !== undefined) return word
  if (isQuoted(text)) return unquote(text, line)
  if (/^\[\s*\]$/.test(text)) return []
  if (/^\{\s*\}$/.test(text)) return new Map()
  const [, what] = unsupported.find(([pattern]) => pattern.test(text)) ?? []
  if (what) throw fault(line, what)
  return readNumber(text) ?? text
}
