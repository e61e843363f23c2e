import { FormatError } from '@/core/errors'
import { type JsonValue, parseJson, writeJson } from '@/core/json'
import { splitLines, trim } from '@/core/text'

export function jsonLinesToArray(text: string): string {
  const values: JsonValue[] = []
  for (const [at, line] of splitLines(text).entries()) {
    if (trim(line) === '') continue
    try {
      values.push(parseJson(line))
    } catch (error) {
      throw error instanceof FormatError ? new FormatError(`第 ${at + 1} 行不是有效 JSON`) : error
    }
  }
  if (values.length === 0) throw new FormatError('没有 JSON Lines 数据')
  return writeJson(values, 2)
}

export function arrayToJsonLines(text: string): string {
  const values = parseJson(text)
  if (!Array.isArray(values)) throw new FormatError('JSON 根节点必须是数组')
  return values.map((value) => writeJson(value)).join('\n')
}
