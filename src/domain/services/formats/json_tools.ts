import { FormatError } from '@/core/errors'
import { type JsonValue, parseJson, prettyValue, writeJson } from '@/core/json'
import { formatJson } from '@/core/json_format'
import { trim, trimStart } from '@/core/text'
import type { CopiedText } from '@/core/text_builder'

/** A field's name, or a place in a list. */
type Step = string | number

export function readDocument(text: string): JsonValue {
  return parseJson(filled(text))
}

export function format(text: string, minify: boolean): CopiedText | string {
  return formatJson(filled(text), minify ? 0 : 2)
}

function filled(text: string): string {
  if (trimStart(text) === '') throw new FormatError('请输入 JSON 内容')
  return text
}

/** The value at a path such as "$.items[0].id". */
export function extract(text: string, path: string): JsonValue {
  const document = readDocument(text)
  const [first, ...others] = parsePath(path)
  if (first === undefined) return document
  // Unless a field is called so, "$" can only be the whole, as in "$[0]" and "$['a.b']".
  const isRoot = first === '$' && !(document instanceof Map && document.has('$'))
  return others.reduce(follow, isRoot ? document : follow(document, first))
}

export function extractText(text: string, path: string): string {
  return prettyValue(extract(text, path))
}

function parsePath(path: string): Step[] {
  // Chinese keyboards have dots and brackets of their own.
  const typed = trim(path)
    .replaceAll('。', '.')
    .replace(/[［【]/g, '[')
    .replace(/[］】]/g, ']')
  if (typed === '$') return []
  const rest = typed.replace(/^\$\./, '').replace(/^\./, '')
  if (rest === '') throw new FormatError('请输入字段路径')
  const steps: Step[] = []
  const step = /\.?(?:\[(\d+)\]|\[["'“‘](.+?)["'”’]\]|([^.[\]]+))/y
  while (step.lastIndex < rest.length) {
    const found = step.exec(rest)
    if (!found) throw new FormatError('字段路径格式无效')
    const [, index, quoted, name = ''] = found
    steps.push(index === undefined ? (quoted ?? name) : Number(index))
  }
  return steps
}

function follow(value: JsonValue, step: Step): JsonValue {
  if (typeof step === 'string') {
    const member = value instanceof Map ? value.get(step) : undefined
    if (member === undefined) throw new FormatError(`字段 "${step}" 不存在`)
    return member
  }
  const item = Array.isArray(value) ? value[step] : undefined
  if (item === undefined) throw new FormatError(`数组下标 [${step}] 不存在`)
  return item
}

/** Joins two lists, or lays one object's members over the other's. What both hold under a name is joined the same way. */
export function merge(textA: string, textB: string, bWins: boolean): string {
  const a = readDocument(textA)
  const b = readDocument(textB)
  const isSameKind = (Array.isArray(a) && Array.isArray(b)) || (a instanceof Map && b instanceof Map)
  if (!isSameKind) throw new FormatError('两份 JSON 必须同为对象或同为数组')
  return writeJson(joined(a, b, bWins), 2)
}

function joined(a: JsonValue, b: JsonValue, bWins: boolean): JsonValue {
  if (Array.isArray(a) && Array.isArray(b)) return [...a, ...b]
  if (!(a instanceof Map && b instanceof Map)) return bWins ? b : a
  const [below, above] = bWins ? [a, b] : [b, a]
  const merged = new Map([...below, ...above])
  for (const name of below.keys()) {
    const [ofA, ofB] = [a.get(name), b.get(name)]
    if (ofA !== undefined && ofB !== undefined) merged.set(name, joined(ofA, ofB, bWins))
  }
  return merged
}
