import { FormatError } from '@/core/errors'
import { signAdvice } from '@/core/foreign_signs'
import { type JsonValue, parseJson, prettyValue } from '@/core/json'
import { trim } from '@/core/text'
import { isLess, isNumber, isSame } from './json_compare'
import type { Report } from './report'

interface Step {
  /** What it takes from a value. */
  readonly take: (value: JsonValue) => JsonValue[]
  /** What to say when it finds nothing; steps that may find any number of values have nothing to say. */
  readonly missing?: string
}

/** The values at a path such as "$.items[*].name". One alone stands for itself, several make a list. */
export function jsonPath(text: string, path: string): Report {
  let values = [parseJson(text)]
  let isSingle = true
  for (const { take, missing } of readPath(trim(path))) {
    values = values.flatMap(take)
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

const name = String.raw`[\p{L}_$][\p{L}\p{N}_$-]*`
const literal = String.raw`-?\d[\d.e+-]*|true|false|null|"[^"]*"|'[^']*'`
/** Its three parts are captured, or not. */
const condition = (open: '(' | '(?:') =>
  String.raw`@${open}(?:\.${name})*)\s*(?:${open}[=!<>]=|[<>])\s*${open}${literal})\s*)?`
const conditions = String.raw`(${condition('(?:')}(?:(?:&&|\|\|)\s*${condition('(?:')})*)`
const joinedCondition = new RegExp(String.raw`(&&|\|\|)?\s*${condition('(')}`, 'giu')
const places = String.raw`-?\d+|"[^"]+"|'[^']+'`

/** Chinese keyboards have dots, brackets and quotation marks of their own. */
const bracketed = (content: string) => new RegExp(String.raw`[[【［]\s*(?:${content})\s*[\]】］]`, 'iuy')

/** Each is made of the groups of its pattern. The first that fits counts. */
const steps: readonly (readonly [pattern: RegExp, step: (...groups: string[]) => Step])[] = [
  [/[.。]{2}(?=[^.。\s])/y, () => ({ take: descendantsOf })],
  [/(?:[.。]|(?<=[.。]{2}))\*/y, () => ({ take: contentOf })],
  [new RegExp(`(?:[.。]|(?<=[.。]{2}))(${name})`, 'iuy'), memberNamed],
  [bracketed(String.raw`\*`), () => ({ take: contentOf })],
  [bracketed(String.raw`(-?\d+)`), itemAt],
  [bracketed(String.raw`(-?\d*)\s*:\s*(-?\d*)`), itemsBetween],
  [bracketed(`"([^"]+)"|'([^']+)'|[“”]([^“”]+)[“”]|[‘’]([^‘’]+)[‘’]`), (...names) => memberNamed(names.join(''))],
  [bracketed(String.raw`((?:${places})(?:\s*,\s*(?:${places}))+)`), partsAt],
  [bracketed(String.raw`\?\s*\(\s*${conditions}\)`), itemsWhere],
  [bracketed(String.raw`\?\s*${conditions}`), itemsWhere],
]

function readPath(path: string): Step[] {
  if (!path.startsWith('$')) throw new FormatError('JSONPath 必须以 $ 开头')
  const read: Step[] = []
  for (let at = 1; at < path.length; ) {
    const fitting = steps.find(([pattern]) => {
      pattern.lastIndex = at
      return pattern.test(path)
    })
    if (!fitting)
      throw new FormatError(
        `JSONPath 语法有误${signAdvice(path.slice(at), path.slice(at).search(/[（）＞＜＝＠？，“]/))}`,
      )
    const [pattern, step] = fitting
    const end = pattern.lastIndex
    pattern.lastIndex = at
    read.push(step(...(pattern.exec(path) ?? []).slice(1).map((group) => group ?? '')))
    at = end
  }
  return read
}

function contentOf(value: JsonValue): JsonValue[] {
  if (value instanceof Map) return [...value.values()]
  return Array.isArray(value) ? value : []
}

/** Itself first. */
function descendantsOf(value: JsonValue): JsonValue[] {
  return [value, ...contentOf(value).flatMap(descendantsOf)]
}

function found(value: JsonValue | undefined): JsonValue[] {
  return value === undefined ? [] : [value]
}

function itemAt(index: string): Step {
  return {
    take: (value) => found(Array.isArray(value) ? value.at(Number(index)) : undefined),
    missing: `数组索引 ${BigInt(index)} 不存在`,
  }
}

function itemsBetween(start: string, end: string): Step {
  const to = end === '' ? undefined : Number(end)
  return { take: (value) => (Array.isArray(value) ? value.slice(Number(start), to) : []) }
}

function memberNamed(name: string): Step {
  return {
    take: (value) => found(value instanceof Map ? value.get(name) : undefined),
    missing: `字段 ${name} 不存在`,
  }
}

/** As in "[0,2]" and "['name','price']". */
function partsAt(list: string): Step {
  const parts = Array.from(list.matchAll(new RegExp(places, 'g')), ([place]) =>
    /^["']/.test(place) ? memberNamed(place.slice(1, -1)) : itemAt(place),
  )
  return { take: (value) => parts.flatMap(({ take }) => take(value)) }
}

const comparisons: Readonly<Record<string, (a: JsonValue, b: JsonValue) => boolean>> = {
  '==': isSame,
  '!=': (a, b) => !isSame(a, b),
  '<': isBefore,
  '<=': (a, b) => isBefore(a, b) || isSame(a, b),
  '>': (a, b) => isBefore(b, a),
  '>=': (a, b) => isBefore(b, a) || isSame(a, b),
}

function isBefore(a: JsonValue, b: JsonValue): boolean {
  return isNumber(a) && isNumber(b) ? isLess(a, b) : typeof a === 'string' && typeof b === 'string' && a < b
}

/** As in "?(@.price < 10 && @.isbn)": "&&" binds closer than "||". */
function itemsWhere(conditions: string): Step {
  const choices: ((item: JsonValue) => boolean)[][] = [[]]
  for (const [, joint, ...condition] of conditions.matchAll(joinedCondition)) {
    if (joint === '||') choices.push([])
    choices.at(-1)?.push(conditionOf(...condition))
  }
  const isWanted = (item: JsonValue) => choices.some((all) => all.every((fits) => fits(item)))
  return { take: (value) => contentOf(value).filter(isWanted) }
}

/** Without a comparison the member only has to be there. */
function conditionOf(member = '', sign = '', literal = ''): (item: JsonValue) => boolean {
  const path = member.split('.').slice(1).map(memberNamed)
  const other = literal.startsWith("'") ? literal.slice(1, -1) : literal && parseJson(literal)
  return (item) => {
    const [value] = path.reduce<JsonValue[]>((values, { take }) => values.flatMap(take), [item])
    return value === undefined ? sign === '!=' : (comparisons[sign]?.(value, other) ?? true)
  }
}
