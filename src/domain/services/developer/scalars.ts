import { type JsonValue, parseJson } from '@/core/json'
import { parseNumber } from '@/core/number_text'

/** The number that a text of a configuration file stands for, with all its digits; undefined when it is none. */
export function readNumber(text: string): JsonValue | undefined {
  if (/^-?(?:0|[1-9]\d*)(?:\.\d+)?(?:e[+-]?\d+)?$/i.test(text)) return parseJson(text)
  const value = parseNumber(text)
  return typeof value === 'number' && !Number.isFinite(value) ? undefined : value
}

/** Readers of configuration files refuse these or take them for line breaks. */
const unprintable = /[\p{Cc}\u2028\u2029\ufeff\ufffe\uffff]/gu

export function isPrintable(text: string): boolean {
  return text.search(unprintable) < 0
}

/** Between double quotes, as JSON, YAML and TOML read it. */
export function quoteText(text: string): string {
  const escaped = (character: string) => `\\u${character.charCodeAt(0).toString(16).padStart(4, '0')}`
  return JSON.stringify(text).replace(unprintable, escaped)
}
