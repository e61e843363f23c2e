import { FormatError } from '@/core/errors'
import { type JsonObject, type JsonValue, plainText, writeJson } from '@/core/json'
import { splitLines, trim } from '@/core/text'
import { invalidLine, sectionAt, writeSections } from './sections'

/** As in "name: value". Behind a colon that belongs to a key, as in "C:\\a = 1", stands no blank. */
const colonKey = /^([\w.-]+)\s*:(?=\s|$)/
/** A comment may stand behind it. */
const header = /^\[(.*?)\](?:\s+[#;].*)?$/
/** As databases have them, such as "skip-name-resolve" and "!includedir /etc/mysql/conf.d/". */
const keyAlone = /^(?:[\w.-]+|!include(?:dir)?\s.+)$/

/**
 * All values are texts; a key without any has null, and one that stands there again has a list, as systemd's "Environment".
 * "[a.b]" is section b in section a. A line that is indented deeper than its key goes on with it.
 */
export function iniToJson(text: string): string {
  const root: JsonObject = new Map()
  let section = root
  let path: string[] = []
  let last: { readonly key: string; readonly margin: number } | undefined
  for (const line of splitLines(text)) {
    const content = trim(line)
    if (content === '' || /^[#;]/.test(content)) continue
    const margin = line.search(/\S/)
    if (last && margin > last.margin) {
      goOn(section, last.key, content)
      continue
    }
    last = undefined
    const [, name] = header.exec(content) ?? []
    if (name !== undefined) {
      // Git puts addresses between quotes.
      path = name.includes('"') ? [trim(name)] : name.split('.').map(trim)
      section = sectionNamed(root, path)
      continue
    }
    const [key, value] = readEntry(content) ?? refuse(line)
    const before = section.get(key)
    // A section of this name moves out of the way, as in `sectionNamed`.
    if (before instanceof Map) root.set([...path, key].join('.'), before)
    if (Array.isArray(before)) before.push(value)
    else section.set(key, before === undefined || before instanceof Map ? value : [before, value])
    last = { key, margin }
  }
  return writeJson(root, 2)
}

/** Adds a line to the last value of a key. */
function goOn(section: JsonObject, key: string, content: string): void {
  const before = section.get(key) ?? null
  const values = Array.isArray(before) ? before : [before]
  const value = plainText(values.pop() ?? '')
  values.push(value ? `${value}\n${content}` : content)
  section.set(key, values.length > 1 ? values : (values[0] ?? null))
}

/** Behind "[a]" with "b = 1", "[a.b]" can't be in it: it stands beside it under its whole name, and is written back the same. */
function sectionNamed(root: JsonObject, path: readonly string[]): JsonObject {
  try {
    return sectionAt(root, path)
  } catch (error) {
    if (error instanceof FormatError) return sectionAt(root, [path.join('.')])
    throw error
  }
}

function readEntry(content: string): [key: string, value: string | null] | undefined {
  if (keyAlone.test(content)) return [content, null]
  const end = colonKey.exec(content)?.[0].length ?? content.indexOf('=') + 1
  return end > 1 ? [trim(content.slice(0, end - 1)), trim(content.slice(end))] : undefined
}

function refuse(line: string): never {
  throw invalidLine(line)
}

export function jsonToIni(text: string): string {
  return writeSections(text, {
    key: (key) => key,
    line: (key, value) => (Array.isArray(value) && value.length > 0 ? value : [value]).map(entryFor(key)).join('\n'),
    isTables: (value): value is JsonObject[] => false,
  })
}

const entryFor = (key: string) => (value: JsonValue) => {
  if (value === null && keyAlone.test(key)) return key
  const written = `${key} = ${plainText(value).replaceAll('\n', '\n    ')}`
  if (/^[#;[=]|^ =|\r|\n +(?:[#;\n]|$)/.test(written) || /[=\n]/.test(key) || colonKey.test(key))
    throw new FormatError(`INI 写不下这一项：${key}`)
  return written
}
