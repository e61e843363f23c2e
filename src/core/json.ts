import { FormatError } from './errors'
import { readJson } from './json_reader'
import { JsonWriter } from './json_writer'
import { numberText } from './number_text'
import { JoinedText } from './text_builder'

/**
 * JSON as it was written, for documents that the user sees again. `JSON.parse` turns 1.0 into 1, moves keys such as "10"
 * to the front and loses digits; here objects are maps, whole numbers bigints, and other numbers numbers, or exact
 * numbers where a number would lose something.
 * The app's own records need none of that and use `JSON.parse` and `JSON.stringify`.
 */
export type JsonValue = JsonScalar | JsonValue[] | JsonObject
type JsonScalar = null | boolean | string | bigint | number | ExactNumber
export type JsonObject = Map<string, JsonValue>

/** A number with a fraction or an exponent that a `number` would change: it stays as it was written. */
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

/** The object or list that a text is in JSON; undefined for any other text. */
export function jsonIn(text: string): JsonValue | undefined {
  try {
    return /^\s*[[{]/.test(text) ? parseJson(text) : undefined
  } catch {
    return undefined
  }
}

/** Reads one document. Of a repeated key the first place and the last value stay. */
export function parseJson(text: string): JsonValue {
  const open: (JsonValue[] | JsonObject)[] = []
  let document: JsonValue = null
  let name = ''
  const add = (value: JsonValue) => {
    const parent = open.at(-1)
    if (Array.isArray(parent)) parent.push(value)
    else if (parent) parent.set(name, value)
    else document = value
  }

  readJson(text, {
    begin(isList) {
      const value = isList ? [] : new Map()
      add(value)
      open.push(value)
    },
    end: () => open.pop(),
    key(from, to, isPlain) {
      name = stringValue(text.slice(from, to), isPlain)
    },
    string: (from, to, isPlain) => add(stringValue(text.slice(from, to), isPlain)),
    word: (from, to) => add(wordValue(text.slice(from, to))),
  })
  return document
}

function stringValue(token: string, isPlain: boolean): string {
  return isPlain ? token.slice(1, -1) : JSON.parse(token)
}

const words = new Map([
  ['true', true],
  ['false', false],
  ['null', null],
])

/** Needs no change: a word, a whole number, or a decimal with digits that a `number` keeps and writes without an exponent. */
const finalWord = /^(?:[a-z]+|0|-?[1-9]\d*|-?(?!0\.0{5})(?=.{3,16}$)\d+\.\d*[1-9])$/

/** How a number, true, false or null is written that was read as `token`. */
export function wordText(token: string): string {
  return finalWord.test(token) ? token : scalarText(wordValue(token))
}

function wordValue(token: string): JsonScalar {
  const value = words.get(token)
  return value === undefined ? numberOf(token) : value
}

function numberOf(token: string): JsonScalar {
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
  const writer = new JsonWriter(indent, new JoinedText())
  const write = (value: JsonValue) => {
    if (Array.isArray(value)) {
      writer.begin(true)
      for (const item of value) write(item)
      writer.end()
    } else if (value instanceof Map) {
      writer.begin(false)
      for (const [name, item] of value) {
        writer.key(JSON.stringify(name))
        write(item)
      }
      writer.end()
    } else writer.scalar(scalarText(value))
  }
  write(value)
  return writer.toString()
}

function scalarText(value: JsonScalar): string {
  if (typeof value === 'string') return JSON.stringify(value)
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
