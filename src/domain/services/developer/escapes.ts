import { readOr } from '@/core/errors'
import { parseJson } from '@/core/json'
import { escapeMarkup } from '@/core/markup'

export { decodeHtmlEntities } from '@/core/markup'

export function encodeHtmlEntities(text: string): string {
  return escapeMarkup(text).replaceAll("'", '&#39;')
}

const sourceEscapes: Readonly<Record<string, string>> = {
  '\\': '\\\\',
  "'": "\\'",
  '\n': '\\n',
  '\r': '\\r',
  '\t': '\\t',
}

/** By the rules of JSON, or for a text between single quotes. */
export function escapeString(text: string, json: boolean): string {
  if (json) return JSON.stringify(text).slice(1, -1)
  return text.replace(/[\\'\n\r\t]/g, (character) => sourceEscapes[character] ?? character)
}

/** Reads what `escapeString` writes, by either rule; quotes may stand with or without a backslash. */
export function unescapeString(text: string): string {
  const json = text.replace(/\\.|["\n\t]/g, (found) =>
    found.startsWith('\\') ? (found === "\\'" ? "'" : found) : JSON.stringify(found).slice(1, -1),
  )
  return readOr('字符串包含无效转义序列', () => String(parseJson(`"${json}"`)))
}
