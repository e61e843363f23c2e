import { FormatError } from '@/core/errors'
import { type JsonObject, type JsonValue, plainText, writeJson } from '@/core/json'
import { normalizeLineBreaks, trim } from '@/core/text'
import { quoteText, readNumber } from './scalars'
import { invalidLine, sectionAt, setValue, writeSections } from './sections'

/** Reads TOML, and also values that lack their quotes. Dates become texts. */
export function tomlToJson(text: string): string {
  return writeJson(parseToml(normalizeLineBreaks(text)), 2)
}

/** A member that is null has no place in TOML and is left out. */
export function jsonToToml(text: string): string {
  return writeSections(text, {
    key: writeKey,
    line: (key, value) => (value === null ? undefined : `${writeKey(key)} = ${writeValue(value)}`),
    isTables: (value): value is JsonObject[] =>
      Array.isArray(value) && value.length > 0 && value.every((item) => item instanceof Map),
  })
}

function writeKey(key: string): string {
  return /^[\w-]+$/.test(key) ? key : quoteText(key)
}

function writeValue(value: JsonValue): string {
  if (value === null) throw new FormatError('TOML 的数组中不能有 null')
  if (Array.isArray(value)) return `[${value.map(writeValue).join(', ')}]`
  if (!(value instanceof Map)) return typeof value === 'string' ? quoteText(value) : plainText(value)
  const members = [...value].filter(([, member]) => member !== null)
  return `{${members.map(([key, member]) => ` ${writeKey(key)} = ${writeValue(member)}`).join(',')} }`
}

const quoted = /"""(?:[^\\]|\\[\s\S])*?""""{0,2}|'''[\s\S]*?''''{0,2}|"[^"\\\n]*(?:\\.[^"\\\n]*)*"|'[^'\n]*'/y
const key = /[^.="'\]\n]*/y
const space = /[ \t]*/y
const betweenLines = /\s+|[#;].*/y
const gap = /\s+|#.*/y
const betweenItems = /[\s,]+|#.*/y
const restOfLine = /[^\n#]*/y
const restOfItem = /[^,\]}\n#]+/y
const lineEnd = /[ \t]*(?:#.*)?(?:\n|$)/y

function parseToml(text: string): JsonObject {
  const root: JsonObject = new Map()
  let section = root
  let at = 0

  const take = (pattern: RegExp) => {
    pattern.lastIndex = at
    const [found] = pattern.exec(text) ?? []
    at += found?.length ?? 0
    return found
  }
  const skip = (pattern: RegExp) => {
    for (let found = take(pattern); found; ) found = take(pattern)
  }
  const refuse = (): never => {
    const [start, end] = [text.lastIndexOf('\n', at - 1) + 1, text.indexOf('\n', at)]
    throw invalidLine(text.slice(start, end < 0 ? undefined : end))
  }
  const expect = (pattern: RegExp) => take(pattern) ?? refuse()

  /** The names of "a.b", the last one apart. */
  const readPath = (): [path: string[], name: string] => {
    const path: string[] = []
    for (;;) {
      take(space)
      const name = take(quoted)
      const read = name === undefined ? trim(expect(key)) : unquote(name, refuse)
      take(space)
      if (!take(/\./y)) return [path, read]
      path.push(read)
    }
  }
  const readItems = (end: RegExp, readItem: () => void) => {
    for (skip(betweenItems); !take(end); skip(betweenItems)) {
      readItem()
      skip(gap)
      if (text[at] !== ',') {
        expect(end)
        return
      }
    }
  }
  const readEntry = (table: JsonObject, rest: RegExp) => {
    if (text[at] === '=') refuse()
    const [path, name] = readPath()
    expect(/=/y)
    const value = readValue(rest)
    setValue(sectionAt(table, path), name, value)
  }
  const readValue = (rest: RegExp): JsonValue => {
    take(space)
    const string = take(quoted)
    if (string !== undefined) return unquote(string, refuse)
    if (take(/\[/y)) {
      const items: JsonValue[] = []
      readItems(/\]/y, () => items.push(readValue(restOfItem)))
      return items
    }
    if (take(/\{/y)) {
      const table: JsonObject = new Map()
      readItems(/\}/y, () => readEntry(table, restOfItem))
      return table
    }
    return readBare(trim(expect(rest)))
  }

  for (skip(betweenLines); at < text.length; skip(betweenLines)) {
    if (take(/\[\[/y)) {
      const [path, name] = readPath()
      expect(/\]\]/y)
      const parent = sectionAt(root, path)
      const tables = parent.get(name) ?? []
      if (!Array.isArray(tables)) throw new FormatError(`“${name}”已经有值，不能再作为配置节`)
      section = new Map()
      tables.push(section)
      parent.set(name, tables)
    } else if (take(/\[/y)) {
      section = sectionAt(root, readPath().flat())
      expect(/\]/y)
    } else readEntry(section, restOfLine)
    expect(lineEnd)
  }
  return root
}

function readBare(text: string): JsonValue {
  if (text === 'true' || text === 'false') return text === 'true'
  const digits = /^[-+]?\d/.test(text) ? text.replaceAll('_', '') : text
  return (/^0(?:o[0-7]+|b[01]+)$/.test(digits) ? BigInt(digits) : readNumber(digits)) ?? text
}

const escapes = new Map(Object.entries({ b: '\b', t: '\t', n: '\n', f: '\f', r: '\r', '"': '"', '\\': '\\' }))

/** Three quotes enclose several lines. The first one may be empty, and a "\\" at the end of one joins it with the next. */
function unquote(text: string, refuse: () => never): string {
  const content = /^(?:"{3}|'{3})/.test(text) ? text.slice(3, -3).replace(/^\n/, '') : text.slice(1, -1)
  if (text.startsWith("'")) return content
  return content.replace(/\\(?:u([\da-fA-F]{4})|U([\da-fA-F]{8})|[ \t]*\n\s*|(.))/g, (_, short, long, letter) => {
    if (letter) return escapes.get(letter) ?? refuse()
    const code = Number.parseInt(short ?? long, 16)
    if (code > 0x10ffff) refuse()
    return Number.isNaN(code) ? '' : String.fromCodePoint(code)
  })
}
