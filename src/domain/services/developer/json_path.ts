import { FormatError } from '@/core/errors'
import { type JsonValue, parseJson, prettyValue } from '@/core/json'
import { trim } from '@/core/text'
import { readPath } from './json_path_reader'
import type { Report } from './report'

/**
 * The values at a path such as "$.items[*].name" (RFC 9535). One alone stands for itself, several make a list. A pattern may
 * take for ever: call a path with one through `runRegex` of its service.
 */
export function jsonPath(text: string, path: string): Report {
  const root = parseJson(text)
  let values = [root]
  let isSingle = true
  for (const { take, missing } of readPath(trim(path))) {
    values = values.flatMap((value) => take(value, root))
    // Of several values, those that lack a member are passed over.
    if (isSingle && missing && values.length === 0) throw new FormatError(missing)
    isSingle &&= missing !== undefined
  }
  const result = values.length === 1 && values[0] !== undefined ? values[0] : values
  return { text: describe(result), file: prettyValue(result) }
}

function describe(result: JsonValue): string {
  if (!Array.isArray(result)) return prettyValue(result)
  if (result.length === 0) return '查询结果：无匹配项'
  return [`查询到 ${result.length} 项：`, ...result.map((item) => `  · ${prettyValue(item)}`)].join('\n')
}
