import { FormatError } from '@/core/errors'
import { splitLines, trim } from '@/core/text'

/**
 * Two braces, a name, and one or more of any one closing bracket, because that is how people mistype it. The blanks around
 * the name are no part of the pattern: it would try every way to divide a long row of them.
 */
const placeholders = /(?:\{\{|｛｛)([^{}｛｝()（）[\]【】]+)(?:\}+|｝+|\)+|）+|\]+|】+)/g

/** Puts `replacementOf` a name in the place of each placeholder. */
function replacePlaceholders(template: string, replacementOf: (name: string, written: string) => string): string {
  return template.replace(placeholders, (written: string, inside: string) => {
    const name = trim(inside)
    return name === '' || name.includes('\n') ? written : replacementOf(name, written)
  })
}

/** Each name once, in the order of the template. */
export function templateVariables(template: string): string[] {
  const names = new Set<string>()
  replacePlaceholders(template, (name, written) => {
    names.add(name)
    return written
  })
  return [...names]
}

/** Reads "name=value" or "name：value" line by line, or two columns of a spreadsheet; lines that start with "#" are notes. */
export function parseVariables(list: string): Map<string, string> {
  const values = new Map<string, string>()
  for (const line of splitLines(list).map(trim)) {
    if (line === '' || line.startsWith('#')) continue
    const separator = line.search(/[=＝：:]|\t(?!\s*[=＝：:])/)
    if (separator < 1) throw new FormatError(`变量格式无效：${line}`)
    const name = trim(line.slice(0, separator))
    if (name === '' || /[{}]/.test(name)) throw new FormatError(`变量名无效：${name}`)
    values.set(name, trim(line.slice(separator + 1)))
  }
  return values
}

/** Values are inserted as they stand, placeholders in them too. */
export function renderTemplate(template: string, values: ReadonlyMap<string, string>, keepUnknown: boolean): string {
  return replacePlaceholders(template, (name, written) => values.get(name) ?? (keepUnknown ? written : ''))
}
