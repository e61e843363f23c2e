import { type JsonValue, parseJson } from '@/core/json'
import { parseNumber } from '@/core/number_text'

/** The number that a text of a configuration file stands for, with all its digits; undefined when it is none. */
export function readNumber(text: string): JsonValue | undefined {
  if (/^-?(?:0|[1-9]\d*)(?:\.\d+)?(?:e[+-]?\d+)?$/i.test(text)) return parseJson(text)
  const value = parseNumber(text)
  return typeof value === 'number' && !Number.isFinite(value) ? undefined : value
}
