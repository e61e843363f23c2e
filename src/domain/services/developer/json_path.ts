import { FormatError } from '@/core/errors'
import { type JsonValue, parseJson, prettyValue } from '@/core/json'
import { trim } from '@/core/text'
import type { Report } from './report'

/** What a step takes from a value. */
type Step = (value: JsonValue) => JsonValue[]

/** The values at a path such as "$.items[*].name". One alone stands for itself, several make a list. */
export function jsonPath(text: string, path: string): Report {
  const document = parseJson(text)
  const found = readPath(trim(path)).reduce<JsonValue[]>((values, step) => values.flatMap(step), [document])
  const result = found.length === 1 && found[0] !== undefined ? found[0] : found
  return { text: describe(result), file: prettyValue(result) }
}

function describe(result: JsonValue): string {
  if (!Array.isArray(result)) return prettyValue(result)
  if (result.length === 0) return '查询结果：无匹配项'
  return [`查询到 ${result.length} 项：`, ...result.map((item) => `  · ${prettyValue(item)}`)].join('\n')
}

function readPath(path: string): Step[] {
  if (!path.startsWith('$')) throw new FormatError('JSONPath 必须以 $ 开头')
  const steps: Step[] = []
  // Chinese keyboards have dots, brackets and quotation marks of their own.
  const step =
    /[.。]([a-z_$][\w$-]*)|[[【［](?:(\d+)|(\*)|"([^"]+)"|'([^']+)'|[“”]([^“”]+)[“”]|[‘’]([^‘’]+)[‘’])[\]】］]/iy
  step.lastIndex = 1
  while (step.lastIndex < path.length) {
    const [found, dotted, index, all, ...quoted] = step.exec(path) ?? []
    if (found === undefined) throw new FormatError('JSONPath 语法有误')
    if (all) steps.push(contentOf)
    else if (index) steps.push(itemAt(index))
    else steps.push(memberNamed(dotted ?? quoted.join('')))
  }
  return steps
}

function contentOf(value: JsonValue): JsonValue[] {
  if (value instanceof Map) return [...value.values()]
  return Array.isArray(value) ? value : []
}

function itemAt(index: string): Step {
  return (value) => {
    const item = Array.isArray(value) ? value[Number(index)] : undefined
    if (item === undefined) throw new FormatError(`数组索引 ${BigInt(index)} 不存在`)
    return [item]
  }
}

function memberNamed(name: string): Step {
  return (value) => {
    const member = value instanceof Map ? value.get(name) : undefined
    if (member === undefined) throw new FormatError(`字段 ${name} 不存在`)
    return [member]
  }
}
