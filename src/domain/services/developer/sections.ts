import { FormatError } from '@/core/errors'
import { signAdvice } from '@/core/foreign_signs'
import { type JsonObject, type JsonValue, parseJson } from '@/core/json'
import { trimEnd } from '@/core/text'

/** How a kind of configuration file writes what its sections hold. */
interface Style {
  readonly key: (key: string) => string
  /** Undefined for what it leaves out. */
  readonly line: (key: string, value: JsonValue) => string | undefined
  /** Whether a list stands in sections of its own, one for each of its objects. */
  readonly isTables: (value: JsonValue) => value is JsonObject[]
}

export function invalidLine(line: string): FormatError {
  return new FormatError(`无效配置行：${line}${signAdvice(line, line.search(/[＝：［］【】“]/))}`)
}

/** The section at a path, made where it is missing; of repeated ones the last. */
export function sectionAt(root: JsonObject, path: readonly string[]): JsonObject {
  return path.reduce((section, name) => {
    const found = section.get(name) ?? new Map()
    const inner = Array.isArray(found) ? found.at(-1) : found
    if (!(inner instanceof Map)) throw new FormatError(`“${name}”已经有值，不能再作为配置节`)
    section.set(name, found)
    return inner
  }, root)
}

/** Of repeated values the last one counts, but none may wipe out a section. */
export function setValue(section: JsonObject, name: string, value: JsonValue): void {
  if (section.get(name) instanceof Map) throw new FormatError(`“${name}”已经是配置节，不能再有值`)
  section.set(name, value)
}

/** A JSON object as sections: each has first its values, then the sections in it. */
export function writeSections(json: string, { key, line, isTables }: Style): string {
  const root = parseJson(json)
  if (!(root instanceof Map)) throw new FormatError('JSON 根节点必须是对象')
  const lines: (string | undefined)[] = []

  const write = (section: JsonObject, path: readonly string[]) => {
    const entries = [...section]
    const isNested = ([, value]: (typeof entries)[number]) => value instanceof Map || isTables(value)
    lines.push(...entries.filter((entry) => !isNested(entry)).map(([name, value]) => line(name, value)))
    if (path.length > 0) lines.push('')
    for (const [name, value] of entries) {
      const inner = [...path, key(name)]
      const header = inner.join('.')
      if (value instanceof Map) {
        lines.push(`[${header}]`)
        write(value, inner)
      } else if (isTables(value)) {
        for (const table of value) {
          lines.push(`[[${header}]]`)
          write(table, inner)
        }
      }
    }
  }

  write(root, [])
  return trimEnd(lines.filter((line) => line !== undefined).join('\n'))
}
