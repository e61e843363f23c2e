import { FormatError } from './errors'
import { numberText } from './number_text'

/**
 * JSON as it was written, for documents that the user sees again. `JSON.parse` turns 1.0 into 1, moves keys such as "10"
 * to the front and loses digits; here objects are maps, whole numbers bigints, and other numbers numbers, or exact
 * numbers where a number would lose something.
 * The app's own records need none of that and use `JSON.parse` and `JSON.stringify`.
 */
export type JsonValue = null | boolean | string | bigint | number | ExactNumber | JsonValue[] | JsonObject
export type JsonObject = Map<string, JsonValue>

/** A number as it was written, with more digits than a `number` has or beyond its range. */
export class ExactNumber {
  readonly #text: string

  constructor(text: string) {
    this.#text = text
  }

  toString(): string {
    return this.#text
  }

  /** `Number(value)` gives the nearest number. */
  valueOf(): number {
    return Number(this.#text)
  }
}

export class JsonFormatError extends FormatError {
  /** Where the text stops being JSON, in UTF-16 units from 0. */
  readonly position: number

  constructor(position: number) {
    super(`JSON 格式无效，位置：${position}`)
    this.position = position
  }
}

/** A worker's stack ends after some thousand calls, and who walks through a document may need a few for each level. */
const deepest = 500
const scalar = /true|false|null|-?(?:0|[1-9]\d*)(?:\.\d+)?(?:[eE][+-]?\d+)?/y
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

  /** Steps over blanks. Gives the character there, undefined at the end. */
  const next = () => {
    let unit = text.charCodeAt(at)
    while (unit === 0x20 || unit === 0x0a || unit === 0x0d || unit === 0x09) unit = text.charCodeAt(++at)
    return text[at]
  }
  const expect = (character: string) => {
    if (next() !== character) throw new JsonFormatError(at)
    at++
  }
  /** Steps into brackets and tells whether something stands there. */
  const enter = (end: string) => {
    at++
    if (next() !== end) return true
    at++
    return false
  }
  /** Steps over a comma or out of the brackets and tells whether more follows. */
  const goOn = (end: string) => {
    const found = next()
    if (found !== ',' && found !== end) throw new JsonFormatError(at)
    at++
    return found === ','
  }

  const readString = (): string => {
    expect('"')
    let value = ''
    for (let start = at; ; at++) {
      const unit = text.charCodeAt(at)
      if (unit === 0x22) return value + text.slice(start, at++)
      if (unit === 0x5c) {
        value += text.slice(start, at++)
        const code = /^u([0-9a-fA-F]{4})/.exec(text.slice(at, at + 5))?.[1]
        const character = code ? String.fromCharCode(Number.parseInt(code, 16)) : escapes[text[at] ?? '']
        if (character === undefined) throw new JsonFormatError(at)
        value += character
        if (code) at += 4
        start = at + 1
      } else if (!(unit >= 0x20)) throw new JsonFormatError(at)
    }
  }

  const readValue = (depth: number): JsonValue => {
    if (depth > deepest) throw new FormatError('JSON 嵌套层级过深')
    const first = next()
    if (first === '"') return readString()
    if (first === '{') {
      const members: JsonObject = new Map()
      for (let more = enter('}'); more; more = goOn('}')) {
        const key = readString()
        expect(':')
        members.set(key, readValue(depth + 1))
      }
      return members
    }
    if (first === '[') {
      const items: JsonValue[] = []
      for (let more = enter(']'); more; more = goOn(']')) items.push(readValue(depth + 1))
      return items
    }
    scalar.lastIndex = at
    if (!scalar.test(text)) throw new JsonFormatError(at)
    const token = text.slice(at, scalar.lastIndex)
    at = scalar.lastIndex
    const word = words.get(token)
    return word === undefined ? numberOf(token) : word
  }

  const value = readValue(0)
  if (next() !== undefined) throw new JsonFormatError(at)
  return value
}

function numberOf(token: string): JsonValue {
  if (/^-?\d+$/.test(token)) return BigInt(token)
  const value = Number(token)
  const written = String(value)
  return token === written || digitsOf(token) === digitsOf(written) ? value : new ExactNumber(token)
}

/** The same for every way to write a number, such as 1.50, 15e-1 and 0.15E+1. */
function digitsOf(text: string): string {
  const [, whole = '', fraction = '', exponent = 0] = /^-?(\d+)(?:\.(\d+))?(?:e(.+))?$/i.exec(text) ?? []
  const digits = `${whole}${fraction}`.replace(/^0+/, '')
  const significant = digits.replace(/0+$/, '')
  return significant && `${significant}e${Number(exponent) - fraction.length + digits.length - significant.length}`
}

/** Writes it back: compact, or with line breaks and `indent` blanks a level. */
export function writeJson(value: JsonValue, indent = 0): string {
  const step = ' '.repeat(indent)
  const names = new Map<string, string>()
  let text = ''

  /** Most documents repeat their keys. */
  const nameOf = (key: string) => {
    const written = names.get(key)
    if (written !== undefined) return written
    const name = `${JSON.stringify(key)}:${indent ? ' ' : ''}`
    if (names.size < 10_000) names.set(key, name)
    return name
  }

  const write = (value: JsonValue, margin: string) => {
    if (typeof value !== 'object' || value === null || value instanceof ExactNumber) {
      text += scalarText(value)
      return
    }
    const [open, close] = Array.isArray(value) ? ['[', ']'] : ['{', '}']
    const inner = margin + step
    let before = open + inner
    if (Array.isArray(value)) {
      for (const item of value) {
        text += before
        write(item, inner)
        before = `,${inner}`
      }
    } else {
      for (const [key, item] of value) {
        text += before + nameOf(key)
        write(item, inner)
        before = `,${inner}`
      }
    }
    text += before.startsWith(',') ? margin + close : open + close
  }

  write(value, indent ? '\n' : '')
  return text
}

function scalarText(value: Exclude<JsonValue, JsonValue[] | JsonObject>): string {
  if (typeof value === 'string') return JSON.stringify(value)
  if (typeof value === 'bigint') return String(value)
  if (typeof value !== 'number') return String(value)
  if (!Number.isFinite(value)) throw new FormatError('JSON 不支持 NaN 和 Infinity')
  return numberText(value)
}

/** How a value stands alone: indented, a text without quotes. */
export function prettyValue(value: JsonValue): string {
  return typeof value === 'string' ? value : writeJson(value, 2)
}

/** How a value stands in running text: texts without quotes, lists and objects on one line. */
export function plainText(value: JsonValue): string {
  if (Array.isArray(value)) return `[${value.map(plainText).join(', ')}]`
  if (value instanceof Map) return `{${Array.from(value, ([key, item]) => `${key}: ${plainText(item)}`).join(', ')}}`
  return typeof value === 'number' ? numberText(value) : String(value)
}
