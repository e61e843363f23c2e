import { FormatError } from '@/core/errors'
import { type JsonObject, plainText, writeJson } from '@/core/json'
import { splitLines, trim } from '@/core/text'
import { sectionAt, writeSections } from './sections'

/** All values are texts. "[a.b]" is section b in section a. */
export function iniToJson(text: string): string {
  const root: JsonObject = new Map()
  let section = root
  for (const line of splitLines(text)) {
    const content = trim(line)
    if (content === '' || /^[#;]/.test(content)) continue
    if (content.startsWith('[') && content.endsWith(']')) {
      section = sectionAt(root, content.slice(1, -1).split('.').map(trim))
      continue
    }
    const equals = content.indexOf('=')
    if (equals < 1) throw new FormatError(`无效配置行：${line}`)
    section.set(trim(content.slice(0, equals)), trim(content.slice(equals + 1)))
  }
  return writeJson(root, 2)
}

export function jsonToIni(text: string): string {
  return writeSections(text, {
    key: (key) => key,
    line(key, value) {
      const written = `${key} = ${plainText(value)}`
      if (/^[#;[=]|^ =|[\r\n]/.test(written) || key.includes('=')) throw new FormatError(`INI 写不下这一项：${key}`)
      return written
    },
    isTables: (value): value is JsonObject[] => false,
  })
}
