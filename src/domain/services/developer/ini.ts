import { FormatError } from '@/core/errors'
import { type JsonObject, plainText, writeJson } from '@/core/json'
import { splitLines, trim } from '@/core/text'
import { sectionAt, writeSections } from './sections'

/** All values are texts. "[a.b]" is section b in section a. A line that is indented deeper than its key goes on with it. */
export function iniToJson(text: string): string {
  const root: JsonObject = new Map()
  let section = root
  let last: { readonly key: string; readonly margin: number } | undefined
  for (const line of splitLines(text)) {
    const content = trim(line)
    if (content === '' || /^[#;]/.test(content)) continue
    const margin = line.search(/\S/)
    if (last && margin > last.margin) {
      const before = plainText(section.get(last.key) ?? '')
      section.set(last.key, before ? `${before}\n${content}` : content)
      continue
    }
    last = undefined
    if (content.startsWith('[') && content.endsWith(']')) {
      section = sectionAt(root, content.slice(1, -1).split('.').map(trim))
      continue
    }
    const equals = content.indexOf('=')
    if (equals < 1) throw new FormatError(`无效配置行：${line}`)
    const key = trim(content.slice(0, equals))
    section.set(key, trim(content.slice(equals + 1)))
    last = { key, margin }
  }
  return writeJson(root, 2)
}

export function jsonToIni(text: string): string {
  return writeSections(text, {
    key: (key) => key,
    line(key, value) {
      const written = `${key} = ${plainText(value).replaceAll('\n', '\n    ')}`
      if (/^[#;[=]|^ =|\r|\n +(?:[#;\n]|$)/.test(written) || /[=\n]/.test(key))
        throw new FormatError(`INI 写不下这一项：${key}`)
      return written
    },
    isTables: (value): value is JsonObject[] => false,
  })
}
