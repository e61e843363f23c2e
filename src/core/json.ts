import { FormatError } from './errors'
import { numberText } from './number_text'

/**
 * JSON as it was written, for documents that the user sees again. `JSON.parse` turns 1.0 into 1, moves keys such as "10"
 * to the front and loses digits above 2^53; here objects are maps, whole numbers bigints and other numbers numbers.
 * The app's own records need none of that and use `JSON.parse` and `JSON.stringify`.
 */
export type JsonValue = null | boolean | string | bigint | number | JsonValue[] | JsonObject
export type JsonObject = Map<string, JsonValue>

export class JsonFormatError extends FormatError {
  /** Where the text stops being JSON, in UTF-16 units from 0. */
  readonly position: number

  constructor(position: number) {
    super(`JSON 格式无效，位置：${position}`)
    this.position = position
  }
}

const deepest = 2000
const scalar = /true|false|null|-?(?:0|[1-9]\d*)(?:\.\d+)?(?:[eE][+-]?\d+)?/y
const plainCharacters = /[ !#-[\]-\uffff]*/y
const blanks = /[ \t\n\r]*/y
const words = new Map([
  ['true', true],
  ['false', false],
  ['null', null],
])
const escapes: Readonly<Record<string, string>> = {
  '"': '"',
  '\\': '\\',
  '/': '/',
  b: '\b',
  f: '\f',
  n: '\n',
  r: '\r',
  t: '\t',
}

/** Reads one document. Of a repeated key the first place and the last value stay. */
export function parseJson(text: string): JsonValue {
  let at = 0

  /** The longest text that the pattern allows from here. */
  const take = (pattern: RegExp): string => {
    const start = at
    pattern.lastIndex = at
    if (pattern.test(text)) at = pattern.lastIndex
    return text.slice(start, at)
  }
  const next = () => {
    if (text.charCodeAt(at) <= 0x20) take(blanks)
    return text[at]
  }
  const expect = (character: string) => {
    if (next() !== character) throw new JsonFormatError(at)
    at++
  }

  const readString = (): string => {
    expect('"')
    let value = ''
    for (;;) {
      value += take(plainCharacters)
      if (text[at] === '"') break
      if (text[at] !== '\\') throw new JsonFormatError(at)
      at++
      const code = /^u([0-9a-fA-F]{4})/.exec(text.slice(at, at + 5))?.[1]
      const character = code ? String.fromCharCode(Number.parseInt(code, 16)) : escapes[text[at] ?? '']
      if (character === undefined) throw new JsonFormatError(at)
      value += character
      at += code ? 5 : 1
    }
    at++
    return value
  }

  /** Reads the members up to `end`, with the commas between them. */
  const readMembers = (end: string, readMember: () => void) => {
    at++
    if (next() !== end) {
      readMember()
      while (next() === ',') {
        at++
        readMember()
      }
    }
    expect(end)
  }

  const readValue = (depth: number): JsonValue => {
    if (depth > deepest) throw new FormatError('JSON 嵌套层级过深')
    const first = next()
    if (first === '"') return readString()
    if (first === '{') {
      const members: JsonObject = new Map()
      readMembers('}', () => {
        const key = readString()
        expect(':')
        members.set(key, readValue(depth + 1))
      })
      return members
    }
    if (first === '[') {
      const items: JsonValue[] = []
      readMembers(']', () => items.push(readValue(depth + 1)))
      return items
    }
    const token = take(scalar)
    const word = words.get(token)
    if (word !== undefined) return word
    if (token === '') throw new JsonFormatError(at)
    const whole = /^-?\d{1,19}$/.test(token) ? BigInt(token) : undefined
    return whole !== undefined && BigInt.asIntN(64, whole) === whole ? whole : Number(token)
  }

  const value = readValue(0)
  if (next() !== undefined) throw new JsonFormatError(at)
  return value
}

/** Writes it back: compact, or with line breaks and `indent` blanks a level. */
export function writeJson(value: JsonValue, indent = 0, margin = ''): string {
  if (typeof value === 'number' && !Number.isFinite(value)) throw new FormatError('JSON 不支持 NaN 和 Infinity')
  if (typeof value === 'number' || typeof value === 'bigint') return numberText(value)
  if (typeof value !== 'object' || value === null) return JSON.stringify(value)
  const inner = margin + ' '.repeat(indent)
  const [open, close] = Array.isArray(value) ? '[]' : '{}'
  const members = Array.isArray(value)
    ? value.map((item) => writeJson(item, indent, inner))
    : Array.from(value, ([key, item]) => `${JSON.stringify(key)}:${indent ? ' ' : ''}${writeJson(item, indent, inner)}`)
  if (members.length === 0 || indent === 0) return `${open}${members.join(',')}${close}`
  return `${open}\n${inner}${members.join(`,\n${inner}`)}\n${margin}${close}`
}

/** How a value stands in running text: texts without quotes, lists and objects on one line. */
export function plainText(value: JsonValue): string {
  if (typeof value === 'string') return value
  if (Array.isArray(value)) return `[${value.map(plainText).join(', ')}]`
  if (value instanceof Map) return `{${Array.from(value, ([key, item]) => `${key}: ${plainText(item)}`).join(', ')}}`
  return typeof value === 'number' ? numberText(value) : String(value)
}
